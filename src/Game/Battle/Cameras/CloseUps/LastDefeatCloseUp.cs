namespace Kelto.BattleScene;

/// <summary>
/// Close-up of the last enemy while it falls, together with the unit that has defeated it. When the enemy has disappeared, the camera moves closer to the
/// winner.
/// </summary>
sealed class LastDefeatCloseUp : CloseUp
{
    readonly Framing framing;
    readonly CameraView view;
    readonly Character winner, defeated;

    /// <summary>Horizontal direction of the camera in this close-up, in degrees.</summary>
    float yaw;

    /// <param name="before">Position and direction of the camera before the close-up.</param>
    /// <param name="isCut">True to show the new view at once. False to move the camera there.</param>
    public LastDefeatCloseUp(Framing framing, CameraView view, Character winner, Character defeated, CameraPose before, bool isCut)
    {
        (this.framing, this.view, this.winner, this.defeated, SingleUnit) = (framing, view, winner, defeated, defeated);
        yaw = FindYaw(before, isCut);
        Pose = isCut ? Fit(yaw, Bodies) : before;
    }

    public Body[] Bodies => defeated.Appearance.HasModel ? [Body.Of(winner), Body.Falling(defeated)] : [Body.Of(winner)];

    /// <summary>Moves the camera for one frame: farther away until both units are visible, and slowly around them.</summary>
    public void Follow()
    {
        const float back = 5, toWinner = 2;
        var bodies = Bodies;
        yaw += GetTurnSpeed(yaw, bodies) * Clock.Delta;
        Pose = Pose.Interpolate(Fit(yaw, bodies), 1 - MathF.Exp((bodies.Length == 1 ? -toWinner : -back) * Clock.Delta));
    }

    CameraPose Fit(float yaw, Body[] bodies) => framing.Fit(view, yaw, bodies, lowered: 0);

    /// <summary>Returns the horizontal direction of the camera, in degrees, in which both units are large and nothing hides them.</summary>
    /// <param name="isCut">
    /// True if the camera may jump to any direction. It then looks over the defeated unit's shoulder at the winner's face. False to turn it as little as
    /// possible.
    /// </param>
    float FindYaw(CameraPose before, bool isCut)
    {
        const float sizePenalty = 40;
        var (bodies, shapes) = (Bodies, Framing.GetShapes([winner, defeated]));
        var overShoulder = CameraPose.GetYaw(bodies[0].Feet - bodies[^1].Feet);
        var sides = isCut ? new[] { 14f, -14, 22, -22, 32, -32, 45, -45 }.Select(aside => overShoulder + aside) : Framing.TurnAngles.Select(aside => before.Yaw + aside);
        return sides.MinBy(yaw =>
        {
            var pose = Fit(yaw, bodies);
            return MathF.Abs(Angles.Difference(before.Yaw, yaw)) / 3 + pose.HalfHeight * sizePenalty + framing.GetObstructionPenalty(pose.Position, bodies, shapes)
                + framing.GetForegroundPenalty(pose, bodies);
        });
    }

    /// <summary>
    /// Returns how fast the camera turns around the units, in degrees per second. It turns faster if one unit hides the other, and not at all if they are far
    /// apart.
    /// </summary>
    static float GetTurnSpeed(float yaw, Body[] bodies)
    {
        const float slow = 9, wide = 35, haste = 3;
        if (bodies is not [{ Feet: var winner }, { Feet: var defeated }]) return slow;
        if (Tools.GetDistanceHorizon(winner, defeated) > Duel.MaxPairDistance) return 0;
        var across = CameraPose.GetYaw(defeated - winner) + 90;
        var missing = new[] { Angles.Difference(yaw, across), Angles.Difference(yaw, across + 180) }.MinBy(MathF.Abs);
        return Math.Clamp(missing, -slow, slow) + (missing - Math.Clamp(missing, -wide, wide)) * haste;
    }
}
