namespace Kelto.BattleScene;

/// <summary>Shakes the camera after hits. The duration is measured in real time, because the time in the game almost stops for a moment after a hit.</summary>
sealed class CameraShake
{
    const float Strength = 0.4f;
    const int Oscillations = 5;

    /// <summary>
    /// During a hit, the camera also moves forward. This is the distance, as a multiple of the distance by which the camera shakes up and down.
    /// </summary>
    const float PushTowardHit = 2.5f;

    Vector3 amplitude;
    float left, length, scale;

    /// <summary>Starts to shake the camera.</summary>
    /// <param name="isCri">True for the stronger shake after a critical hit.</param>
    /// <param name="force">Strength of the shake; 1 for a normal hit.</param>
    public void Start(bool isCri, float force)
    {
        var tuning = ConfigTools.BattleRouteConfig.BattleCameraConfig;
        var (aside, up, seconds, growth) = isCri ? (tuning.CriLRshake, tuning.CriUDshake, tuning.CrishakeTime, tuning.CrishakeScale)
            : (tuning.LRshake, tuning.UDshake, tuning.shakeTime, tuning.shakeScale);
        // If the camera still shakes from the previous hit, make the new shake stronger, up to a limit.
        scale = left > 0 ? MathF.Min(scale * growth, tuning.shakeScale * tuning.CrishakeScale) : 1;
        amplitude = new Vector3(aside, up, 0) * (Strength * scale * force);
        left = length = seconds * Oscillations;
    }

    public void Stop() => left = 0;

    /// <summary>Calculates the shake for the next frame.</summary>
    /// <returns>Distance and direction by which the camera is moved from its normal position, in world units.</returns>
    public Vector3 Step()
    {
        if (left <= 0) return Vector3.Zero;
        left = MathF.Max(left - Clock.UnscaledDelta, 0);
        var fraction = left / length;
        return (amplitude * MathF.Cos((1 - fraction) * Oscillations * MathF.PI) + Vector3.UnitZ * (amplitude.Y * PushTowardHit)) * fraction;
    }
}
