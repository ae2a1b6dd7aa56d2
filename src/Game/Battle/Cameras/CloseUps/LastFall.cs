namespace Kelto.BattleScene;

/// <summary>How the last foe falls, seen with whoever has struck her. Once nothing is left of her, one comes near to the other.</summary>
sealed class LastFall : CloseUp
{
    readonly Framing framing;
    readonly CameraView view;
    readonly Character winner, fallen;

    /// <summary>From which side one looks at her.</summary>
    float side;

    /// <param name="before">From where one has looked until now.</param>
    /// <param name="isCut">It does not go on from there.</param>
    public LastFall(Framing framing, CameraView view, Character winner, Character fallen, CameraPose before, bool isCut)
    {
        (this.framing, this.view, this.winner, this.fallen, Portrayed) = (framing, view, winner, fallen, fallen);
        side = FindSide(before, isCut);
        Pose = isCut ? Look(side, Bodies) : before;
    }

    public Body[] Bodies => fallen.Appearance.IsThere ? [Body.Of(winner), Body.Falling(fallen)] : [Body.Of(winner)];

    /// <summary>One frame: it draws back until one sees her whole, with the other, and goes round them slowly.</summary>
    public void Follow()
    {
        const float back = 5, toWinner = 2;
        var bodies = Bodies;
        side += TurnAround(side, bodies) * Clock.Delta;
        Pose = Pose.Toward(Look(side, bodies), 1 - MathF.Exp((bodies.Length == 1 ? -toWinner : -back) * Clock.Delta));
    }

    CameraPose Look(float yaw, Body[] bodies) => framing.Fit(view, yaw, bodies, lowered: 0);

    /// <summary>From where both are large and nothing hides them. After a cut that is over the shoulder of the fallen one, as one sees the winner's face there, however far away she is.</summary>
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

    /// <summary>In degrees a second, faster where one would hide the other: she can be thrown anywhere. Two who are far apart would be small from beside them.</summary>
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
