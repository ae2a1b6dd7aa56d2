using System.Collections;

namespace Kelto.BattleScene;

// How a battle begins and who joins it. All views that the course of a battle asks for end in MoveTo.
public sealed partial class BattleCameraSystem
{
    const float ViewTime = 0.5f;

    CameraView Usual => new() { raise = cameraData.AIFollowDepressionAngle * 0.75f, distance = cameraData.AIFollowDistance * 0.75f, fill = 0.76f };

    Body[] Everybody => [.. fight.Characters.GetAllCharacter().Select(WithSigns)];

    /// <summary>The battle or a wave begins: it flies in past the player's units, who are large in the foreground, to the foes who face them.</summary>
    public void BattleStartMovement(float startFov)
    {
        const float farther = 10, time = 0.8f, overWord = 0.17f, nearer = 0.93f;
        var everybody = fight.Characters.GetAllCharacter();
        Body[] bodies = [.. everybody.Select(Body.Fighting)];
        var shapes = Framing.ShapesOf(everybody);
        var view = views.opening with { raise = cameraData.CameraStartRotation.X };
        // From where one sees most of whoever stands behind another.
        var home = ((float[])[24, 18, 30, 12, 6, 0, -6]).Select(aside => framing.Fit(view, bearing + aside, bodies, overWord))
            .MinBy(pose => framing.Obstruction(pose.Position, bodies, shapes, Framing.FadingRock) + Framing.Covered(pose, everybody));
        home = home with { Distance = home.Distance * nearer };
        JumpTo(home with { Distance = home.Distance + farther, FieldOfView = startFov });
        MoveTo(home, time);
        clearing.Fighters = [.. everybody];
    }

    /// <summary>Somebody calls her friends to a formation, and is seen below the sign that tells of it, which takes the upper half of the picture.</summary>
    public void StartFormationCallMovement(Character caller, Vector3 middle)
    {
        const float lower = -0.32f, lowerHalf = 0.5f, seconds = 1.6f;
        follow = null;
        var view = views.ultimate with { fill = lowerHalf };
        MoveTo(framing.Fit(view, YawOf(view, middle - caller.Appearance.SceneObject!.Transform.Position), [Body.Of(caller)], lower), seconds);
        clearing.Fighters = [caller];
    }

    /// <summary>Friends make a formation.</summary>
    public void StartFormationMovement(IReadOnlyList<Character> members)
    {
        Body[] bodies = [.. members.Select(Body.Of)];
        var (view, yaw) = framing.LookPast(views.formation, bearing, turnsFrom: Pose.Yaw, bodies);
        MoveTo(framing.Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>Looks at somebody of whom the player wants to know more.</summary>
    /// <param name="side">Where in the picture she stands, beside what is told of her: -1 on the left, 1 on the right.</param>
    public void SetFollowedCharacter(Character character, int side)
    {
        const float aside = 2.2f;
        follow = null;
        beforeChoice ??= (Goal.Yaw, Goal.Pitch);
        var pose = framing.Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, [Body.Of(character)]);
        MoveTo(pose with { Center = pose.Center - Vector3.Transform(Vector3.UnitX, pose.Rotation) * (side * aside) }, ViewTime);
        isHeld = true;
    }

    /// <summary>Looks down more or less steeply.</summary>
    /// <returns>How steeply it did.</returns>
    public float StartRotateAroundXAxis(float degrees)
    {
        var before = Pose.Pitch;
        MoveTo(From(bearing, degrees), ViewTime);
        return before;
    }

    /// <summary>Shows those who have been called up, as they come, one a little after the other.</summary>
    /// <param name="begin">What else is seen when one of them comes.</param>
    public IEnumerator StartSummonMovement(IReadOnlyList<Character> summonList, Action<Character> begin)
    {
        const float apart = 0.2f;
        if (summonList.Count == 0) yield break;
        LookAt(views.arrival, summonList[0].Forward, [.. summonList.Select(Body.Of)]);
        yield return Wait.Seconds(ViewTime);
        var coming = new List<Routine>();
        foreach (var unit in summonList)
        {
            begin(unit);
            coming.Add(MainCamera.StartRoutine(unit.Appearance.Appear()));
            yield return Wait.Seconds(apart);
        }
        yield return Wait.Until(() => !coming.Exists(static entrance => entrance.IsRunning));
        ShowEverybody(Wide);
    }

    public override void MoveTo(CameraPose pose, float seconds)
    {
        (clearing.Fighters, isHeld) = (null, false);
        base.MoveTo(pose, seconds);
    }

    static IEnumerator Arrive(Action doneAction)
    {
        yield return Wait.Seconds(ViewTime);
        doneAction();
    }

    void LookAt(Character unit, CameraView view) => LookAt(view, unit.Forward, Body.Of(unit));

    /// <param name="forward">Where they look.</param>
    void LookAt(CameraView view, Vector3 forward, params Body[] bodies)
    {
        follow = null;
        (view, var yaw) = framing.LookPast(view, YawOf(view, forward), turnsFrom: Pose.Yaw, bodies, comesNear: true);
        MoveTo(framing.Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>The way in which it looks at somebody who looks in a direction: from the side where it is, unless it may not turn so far there.</summary>
    float YawOf(CameraView view, Vector3 direction)
    {
        if (view.swing is not { } swing || direction == Vector3.Zero) return bearing;
        var ahead = CameraPose.YawAlong(direction);
        var side = Angles.Turn(ahead, Pose.Yaw) >= 0 ? swing : -swing;
        var (here, there) = (Angles.Turn(bearing, ahead + side), Angles.Turn(bearing, ahead - side));
        return bearing + Math.Clamp(MissedBy(there) + Duel.OtherSide < MissedBy(here) ? there : here, -view.turn, view.turn);

        float MissedBy(float turn) => MathF.Max(MathF.Abs(turn) - view.turn, 0);
    }
}
