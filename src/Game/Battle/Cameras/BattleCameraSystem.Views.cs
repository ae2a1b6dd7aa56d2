using System.Collections;

namespace Kelto.BattleScene;

// This part of the class selects the camera views for the start of a battle or a wave, for formations, for summoned units, and for a unit whose information the
// player reads.
public sealed partial class BattleCameraSystem
{
    const float ViewTime = 0.5f;

    CameraView PairView => new() { raise = cameraData.AIFollowDepressionAngle * 0.75f, distance = cameraData.AIFollowDistance * 0.75f, fill = 0.76f };

    Body[] AllUnits => [.. fight.Characters.GetAllCharacter().Select(GetBodyWithBars)];

    /// <summary>Starts a battle or a wave: the camera flies past the player's units toward the enemies.</summary>
    /// <param name="startFov">Vertical field of view at the start of the movement, in degrees.</param>
    public void BattleStartMovement(float startFov)
    {
        const float farther = 10, time = 0.8f, titleSpace = 0.17f, nearer = 0.93f;
        var units = fight.Characters.GetAllCharacter();
        Body[] bodies = [.. units.Select(Body.OfArmedUnit)];
        var shapes = Framing.GetShapes(units);
        var view = views.opening with { raise = cameraData.CameraStartRotation.X };
        // Choose the camera angle at which the fewest units are hidden behind others.
        var home = ((float[])[24, 18, 30, 12, 6, 0, -6]).Select(aside => framing.Fit(view, playerYaw + aside, bodies, titleSpace))
            .MinBy(pose => framing.GetObstructionPenalty(pose.Position, bodies, shapes, Framing.FadingSceneryPenalty) + Framing.GetCoverPenalty(pose, units));
        home = home with { Distance = home.Distance * nearer };
        JumpTo(home with { Distance = home.Distance + farther, FieldOfView = startFov });
        MoveTo(home, time);
        obstacles.ShownUnits = [.. units];
    }

    /// <summary>Shows the unit that calls the others to a formation. The unit is in the lower half of the screen, below the name of the formation.</summary>
    /// <param name="middle">Center of the formation.</param>
    public void StartFormationCallMovement(Character caller, Vector3 middle)
    {
        const float lower = -0.32f, lowerHalf = 0.5f, seconds = 1.6f;
        pursuit = null;
        var view = views.ultimate with { fill = lowerHalf };
        MoveTo(framing.Fit(view, GetYaw(view, middle - caller.Appearance.SceneObject!.Transform.Position), [Body.Of(caller)], lower), seconds);
        obstacles.ShownUnits = [caller];
    }

    /// <summary>Shows the members of a formation.</summary>
    public void StartFormationMovement(IReadOnlyList<Character> members)
    {
        Body[] bodies = [.. members.Select(Body.Of)];
        var (view, yaw) = framing.FindFreeView(views.formation, playerYaw, currentYaw: Pose.Yaw, bodies);
        MoveTo(framing.Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>Shows a unit while the player reads its information in a panel.</summary>
    /// <param name="side">Side of the screen on which the unit is visible: -1 for left, 1 for right. The panel is on the other side.</param>
    public void SetFollowedCharacter(Character character, int side)
    {
        const float aside = 2.2f;
        pursuit = null;
        previousAngles ??= (Goal.Yaw, Goal.Pitch);
        var pose = framing.Fit(new CameraView { distance = cameraData.AIFollowDistance }, playerYaw, [Body.Of(character)]);
        MoveTo(pose with { Center = pose.Center - Vector3.Transform(Vector3.UnitX, pose.Rotation) * (side * aside) }, ViewTime);
        isShowingInfo = true;
    }

    /// <summary>Moves the camera up or down, until it looks down at the given angle in degrees.</summary>
    /// <returns>The previous angle, in degrees.</returns>
    public float StartRotateAroundXAxis(float degrees)
    {
        var before = Pose.Pitch;
        MoveTo(GetViewOfAll(playerYaw, degrees), ViewTime);
        return before;
    }

    /// <summary>Shows summoned units, which appear one shortly after the other. The routine ends when all of them have appeared.</summary>
    /// <param name="appear">Plays the appearance of one unit.</param>
    public IEnumerator StartSummonMovement(IReadOnlyList<Character> summonList, Func<Character, IEnumerator> appear)
    {
        const float delay = 0.2f;
        if (summonList.Count == 0) yield break;
        LookAt(views.arrival, summonList[0].Forward, [.. summonList.Select(Body.Of)]);
        yield return Wait.Seconds(ViewTime);
        var routines = new List<Routine>();
        foreach (var unit in summonList)
        {
            routines.Add(MainCamera.StartRoutine(appear(unit)));
            yield return Wait.Seconds(delay);
        }
        yield return Wait.Until(() => !routines.Exists(static routine => routine.IsRunning));
        ShowAllUnits(ChoiceView);
    }

    public override void MoveTo(CameraPose pose, float seconds)
    {
        (obstacles.ShownUnits, isShowingInfo) = (null, false);
        base.MoveTo(pose, seconds);
    }

    static IEnumerator CallAfterMovement(Action doneAction)
    {
        yield return Wait.Seconds(ViewTime);
        doneAction();
    }

    void LookAt(Character unit, CameraView view) => LookAt(view, unit.Forward, Body.Of(unit));

    /// <summary>Moves the camera so that these units are visible.</summary>
    /// <param name="forward">Direction in which the units look. With a zero vector, the camera keeps its direction.</param>
    void LookAt(CameraView view, Vector3 forward, params Body[] bodies)
    {
        pursuit = null;
        (view, var yaw) = framing.FindFreeView(view, GetYaw(view, forward), currentYaw: Pose.Yaw, bodies, prefersCloseView: true);
        MoveTo(framing.Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>
    /// Returns the horizontal direction of the camera, in degrees. The view defines from which side the camera shows the units. If possible, the camera stays
    /// on its current side of them.
    /// </summary>
    /// <param name="direction">Direction in which the units look.</param>
    float GetYaw(CameraView view, Vector3 direction)
    {
        if (view.swing is not { } swing || direction == Vector3.Zero) return playerYaw;
        var ahead = CameraPose.GetYaw(direction);
        var side = Angles.Difference(ahead, Pose.Yaw) >= 0 ? swing : -swing;
        var (here, there) = (Angles.Difference(playerYaw, ahead + side), Angles.Difference(playerYaw, ahead - side));
        return playerYaw + Math.Clamp(MissedBy(there) + Duel.OtherSidePenalty < MissedBy(here) ? there : here, -view.turn, view.turn);

        float MissedBy(float turn) => MathF.Max(MathF.Abs(turn) - view.turn, 0);
    }
}
