namespace Kelto.BattleScene;

/// <summary>
/// Close-up of the last enemy's defeat, together with the winner. After the defeated unit has disappeared, the camera moves closer to the winner.
/// </summary>
sealed class LastFall : CloseUp
{
    readonly Framing framing;
    readonly CameraView view;
    readonly Character winner, fallen;

    /// <summary>Horizontal direction of the camera, in degrees.</summary>
    float side;

    /// <param name="before">Pose of the camera before the close-up.</param>
    /// <param name="isCut">True to cut to the new view. Otherwise, the camera moves there.</param>
    public LastFall(Framing framing, CameraView view, Character winner, Character fallen, CameraPose before, bool isCut)
    {
        (this.framing, this.view, this.winner, this.fallen, Portrayed) = (framing, view, winner, fallen, fallen);
        side = FindSide(before, isCut);
        Pose = isCut ? Look(side, Bodies) : before;
    }

    public Body[] Bodies => fallen.Appearance.IsThere ? [Body.Of(winner), Body.Falling(fallen)] : [Body.Of(winner)];

    /// <summary>Moves the camera by one frame: back until both units are visible, and slowly around them.</summary>
    public void Follow()
    {
        const float back = 5, toWinner = 2;
        var bodies = Bodies;
        side += TurnAround(side, bodies) * Clock.Delta;
        Pose = Pose.Toward(Look(side, bodies), 1 - MathF.Exp((bodies.Length == 1 ? -toWinner : -back) * Clock.Delta));
    }

    CameraPose Look(float yaw, Body[] bodies) => framing.Fit(view, yaw, bodies, lowered: 0);

    /// <summary>
    /// Returns the direction in which both units are large and nothing hides them. After a cut, the camera looks over the defeated unit's shoulder at the
    /// winner's face.
    /// </summary>
    float FindSide(CameraPose before, bool isCut)
    {
        const float small = 40;
        var (bodies, shapes) = (Bodies, Framing.ShapesOf([winner, fallen]));
        var overShoulder = CameraPose.YawAlong(bodies[0].Feet - bodies[^1].Feet);
        var sides = isCut ? new[] { 14f, -14, 22, -22, 32, -32, 45, -45 }.Select(aside => overShoulder + aside) : Framing.Detours.Select(aside => before.Yaw + aside);
        return sides.MinBy(yaw =>
        {
            var pose = Look(yaw, bodies);
            return MathF.Abs(Angles.Turn(before.Yaw, yaw)) / 3 + pose.HalfHeight * small + framing.Obstruction(pose.Position, bodies, shapes) + framing.Foreground(pose, bodies);
        });
    }

    /// <summary>
    /// Returns how fast the camera turns around the units, in degrees per second. It turns faster if one unit hides the other, and not at all if they are far
    /// apart.
    /// </summary>
    static float TurnAround(float yaw, Body[] bodies)
    {
        const float slow = 9, wide = 35, haste = 3;
        if (bodies is not [{ Feet: var winner }, { Feet: var fallen }]) return slow;
        if (Tools.GetDistanceHorizon(winner, fallen) > Duel.FarthestPair) return 0;
        var across = CameraPose.YawAlong(fallen - winner) + 90;
        var missing = new[] { Angles.Turn(yaw, across), Angles.Turn(yaw, across + 180) }.MinBy(MathF.Abs);
        return Math.Clamp(missing, -slow, slow) + (missing - Math.Clamp(missing, -wide, wide)) * haste;
    }
}
