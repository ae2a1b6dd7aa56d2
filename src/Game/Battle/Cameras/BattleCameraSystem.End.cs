namespace Kelto.BattleScene;

// How the last foe falls, and who is left.
public sealed partial class BattleCameraSystem
{
    /// <summary>From which side it looks at her.</summary>
    float fallSide;

    /// <summary>One frame of how the last foe falls: it draws back from where it is until one sees her whole, with whoever has struck her, and goes round them slowly. Once nothing is left of her, it comes near to the other.</summary>
    public void FollowFall(Character winner, Character fallen)
    {
        const float back = 5, toWinner = 2;
        // Behind it, all come back who have won.
        fighters = null;
        Body[] bodies = fallen.Appearance.IsThere ? [Body.Of(winner), Body.Falling(fallen)] : [Body.Of(winner)];
        if (Portrayed != fallen || isFieldSeen) BeginFall(winner, fallen, bodies);
        fallSide += TurnAroundFall(fallSide, bodies) * Clock.Delta;
        var pose = closeUp!.Value.Toward(LookAtFall(fallSide, bodies), 1 - MathF.Exp((bodies.Length == 1 ? -toWinner : -back) * Clock.Delta));
        closeUp = pose;
        SeeThrough(pose.Position, [.. bodies, new Body((bodies[0].Feet + bodies[^1].Feet) / 2, 0, 1)]);
        Show(Vector3.Zero);
    }

    /// <summary>From the two faces it goes on, and from an ultimate, as what that has called up hides both on the other side. Else it cuts to the fall.</summary>
    void BeginFall(Character winner, Character fallen, Body[] bodies)
    {
        CameraPose? before = IsClose ? closeUp : winner.IsUseUlt ? Pose : null;
        var side = SideOfFall(before, bodies, Framing.ShapesOf([winner, fallen]));
        CutBack();
        (closeUp, fallSide, Portrayed) = (before ?? LookAtFall(side, bodies), side, fallen);
        LeaveAlone(winner, fallen);
    }

    CameraPose LookAtFall(float yaw, Body[] bodies) => framing.Fit(views.fall, yaw, bodies, lowered: 0);

    /// <summary>From where both are large and nothing hides them. After a cut that is over the shoulder of the fallen one, as one sees the winner's face there, however far away she is.</summary>
    float SideOfFall(CameraPose? before, Body[] bodies, List<Body> shapes)
    {
        const float small = 40;
        var now = before ?? Pose;
        var sides = before is null ? new[] { 14f, -14, 22, -22, 32, -32, 45, -45 }.Select(aside => YawAlong(bodies[^1].Feet, bodies[0].Feet) + aside) : Framing.Detours.Select(aside => now.Yaw + aside);
        return sides.MinBy(yaw =>
        {
            var pose = LookAtFall(yaw, bodies);
            return MathF.Abs(Angles.Turn(now.Yaw, yaw)) / 3 + pose.HalfHeight * small + framing.Obstruction(pose.Position, bodies, shapes) + framing.Foreground(pose, bodies);
        });
    }

    /// <summary>In degrees a second, faster where one would hide the other: she can be thrown anywhere. Two who are far apart would be small from beside them.</summary>
    static float TurnAroundFall(float yaw, Body[] bodies)
    {
        const float slow = 9, wide = 35, haste = 3;
        var (winner, fallen) = (bodies[0].Feet, bodies[^1].Feet);
        if (bodies.Length == 1) return slow;
        if (Tools.GetDistanceHorizon(winner, fallen) > FarthestPair) return 0;
        var across = YawAlong(winner, fallen) + 90;
        var missing = new[] { Angles.Turn(yaw, across), Angles.Turn(yaw, across + 180) }.MinBy(MathF.Abs);
        return Math.Clamp(missing, -slow, slow) + (missing - Math.Clamp(missing, -wide, wide)) * haste;
    }

    /// <summary>The battle or a wave is over: it looks at those who are left.</summary>
    public void StartBattleEndMovement(Action? doneAction)
    {
        follow = null;
        if (Everybody is { Length: > 0 } left) MoveTo(framing.Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, left), ViewTime);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>The battle is won: it sees all who can still rejoice, over the great word, which hides no more than their feet.</summary>
    /// <param name="places">Where they do so.</param>
    /// <param name="isCut">It has looked at something else, and begins a little nearer.</param>
    public void StartVictoryMovement(Dictionary<Character, Vector3> places, bool isCut)
    {
        const float overWord = 0.09f, nearer = 0.88f, arms = 0.5f;
        (follow, fighters) = (null, [.. places.Keys]);
        Body[] winners = [.. places.Select(static one => Body.Shape(one.Key) with { Feet = one.Value, Radius = arms })];
        var (view, yaw) = framing.LookPast(views.victory, bearing, turnsFrom: null, winners, shapes: []);
        var pose = framing.Fit(view, yaw, winners, overWord);
        if (isCut) JumpTo(pose with { Distance = pose.Distance * nearer });
        MoveTo(pose, ViewTime);
        SoftenBehind(pose.Distance, isCut ? 0 : ViewTime);
    }

    /// <summary>What is farther away than those whom the picture is about steps back, cool and blurred, and a warm light runs round them.</summary>
    static void SoftenBehind(float distance, float seconds)
    {
        const float behind = 1.25f, depth = 32, coolness = 0.5f;
        if (Atmosphere.Current is not { } air) return;
        var (fog, near, far, rim) = (air.Fog, air.FogColor, air.HazeColor, air.Rim);
        var (focus, cool, warm) = (distance * behind, Color.Parse("#3C6CA4"), Color.Parse("#FFD08C"));
        Tweens.Value(0, 1, seconds, share =>
        {
            air.Focus = float.Lerp(fog.Y, focus, share);
            air.Fog = Vector4.Lerp(fog, fog with { X = focus, Y = MathF.Min(fog.Y, focus + depth) }, share);
            air.FogColor = Color.Mix(near, cool, coolness * share);
            air.HazeColor = Color.Mix(far, cool, coolness * share);
            air.Rim = Color.Mix(rim, warm, share);
            air.Apply();
        }).For(air);
    }
}
