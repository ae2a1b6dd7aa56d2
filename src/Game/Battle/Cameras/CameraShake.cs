namespace Kelto.BattleScene;

/// <summary>How blows push a camera off its way. They do so in real time, as the game's all but stands still.</summary>
sealed class CameraShake
{
    const float Strength = 0.4f;
    const int Swings = 5;

    /// <summary>Beside how far it swings, so far it is thrown toward the blow.</summary>
    const float Kick = 2.5f;

    Vector3 swerve;
    float left, length, scale;

    /// <param name="force">1 for a usual blow.</param>
    public void Start(bool isCri, float force)
    {
        var tuning = ConfigTools.BattleRouteConfig.BattleCameraConfig;
        var (aside, up, seconds, growth) = isCri ? (tuning.CriLRshake, tuning.CriUDshake, tuning.CrishakeTime, tuning.CrishakeScale)
            : (tuning.LRshake, tuning.UDshake, tuning.shakeTime, tuning.shakeScale);
        // Blows that follow each other add up, but not without end.
        scale = left > 0 ? MathF.Min(scale * growth, tuning.shakeScale * tuning.CrishakeScale) : 1;
        swerve = new Vector3(aside, up, 0) * (Strength * scale * force);
        left = length = seconds * Swings;
    }

    public void Stop() => left = 0;

    /// <summary>One frame of it.</summary>
    /// <returns>How far the camera is off its way.</returns>
    public Vector3 Step()
    {
        if (left <= 0) return Vector3.Zero;
        left = MathF.Max(left - Clock.UnscaledDelta, 0);
        var share = left / length;
        return (swerve * MathF.Cos((1 - share) * Swings * MathF.PI) + Vector3.UnitZ * (swerve.Y * Kick)) * share;
    }
}
