using System.Collections;

namespace Kelto.BattleScene;

// The views that the course of a battle asks for.
public sealed partial class BattleCameraSystem
{
    const float ViewTime = 0.5f;

    /// <summary>Of so few it can see each beside the others, if it turns a little.</summary>
    const int Few = 4;

    /// <summary>From where the player looked before she chose somebody.</summary>
    (float Yaw, float Pitch)? beforeChoice;

    Character? Actor => fight.nowActionCharacter;

    bool IsPlayersTurn => Actor is { Faction: Faction.Sabrel } && BattleManager.GetInstance() is { SBAI: false };

    /// <summary>The player chooses, and sees everybody.</summary>
    CameraView Wide => views.choice with { distance = cameraData.ARCEdgeBuffer };

    CameraView Usual => new() { raise = cameraData.AIFollowDepressionAngle * 0.75f, distance = cameraData.AIFollowDistance * 0.75f, fill = 0.76f };

    Body[] Everybody => [.. fight.Characters.GetAllCharacter().Select(WithSigns)];

    /// <summary>The battle or a wave begins: it flies in.</summary>
    public void BattleStartMovement(float startFov)
    {
        const float farther = 10, time = 0.8f, overWord = 0.2f;
        var everybody = fight.Characters.GetAllCharacter();
        Body[] bodies = [.. everybody.Select(Body.Fighting)];
        var home = Fit(views.opening with { raise = cameraData.CameraStartRotation.X }, bearing, bodies, overWord);
        JumpTo(home with { Distance = home.Distance + farther, FieldOfView = startFov });
        MoveTo(home, time);
        fighters = [.. everybody];
    }

    /// <summary>Somebody has the turn. The player sees everybody; of others one sees who it is, and who has most to fear from her.</summary>
    public void StartNextCharacterMovement()
    {
        (follow, beforeChoice, zoom) = (null, null, 0);
        if (Actor is not { } actor) return;
        if (IsPlayersTurn) MoveTo(Overview(Wide), ViewTime);
        else if (actor.WeaponType == WeaponType.HorsePython) LookAt(actor, views.chief);
        else if (fight.Characters.AliveList.Where(unit => unit.Faction != actor.Faction).MinBy(unit => Tools.GetDistanceHorizon(unit.Position, actor.Position)) is { } nearest) LookAtBoth(actor, nearest);
    }

    /// <summary>The computer has chosen whom somebody goes for.</summary>
    public void StartAimMovement()
    {
        if (Actor is { WeaponType: not WeaponType.HorsePython } actor && fight.LastClickTarget is { } target) LookAtBoth(actor, target);
    }

    /// <summary>The player has chosen somebody, and sees the ground on which she can land.</summary>
    public void StartClickOnEnemyMovement()
    {
        // A chief is so large that it would be all that is seen.
        if (fight.Characters.IsBossBattle) return;
        // It may still be on its way back from her last choice.
        beforeChoice ??= (Goal.Yaw, Goal.Pitch);
        MoveTo(Overview(views.landing, LandingGround()), ViewTime);
    }

    /// <summary>She chooses anew, and sees what she saw before.</summary>
    public void StartClickEnemyStateInitMovement()
    {
        if (beforeChoice is var (yaw, pitch)) MoveTo(From(yaw, pitch), ViewTime);
        beforeChoice = null;
    }

    /// <summary>Somebody calls her friends to a formation, and is seen below the sign that tells of it, which takes the upper half of the picture.</summary>
    public void StartFormationCallMovement(Character caller, Vector3 middle)
    {
        const float lower = -0.32f, lowerHalf = 0.5f, seconds = 1.6f;
        follow = null;
        var view = views.ultimate with { fill = lowerHalf };
        MoveTo(Fit(view, YawOf(view, middle - caller.Appearance.SceneObject!.Transform.Position), [Body.Of(caller)], lower), seconds);
        fighters = [caller];
    }

    /// <summary>Friends make a formation.</summary>
    public void StartFormationMovement(IReadOnlyList<Character> members)
    {
        Body[] bodies = [.. members.Select(Body.Of)];
        var (view, yaw) = LookPast(views.formation, bearing, mayTurn: true, bodies);
        MoveTo(Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>Looks at somebody of whom the player wants to know more.</summary>
    /// <param name="side">Where in the picture she stands, beside what is told of her: -1 on the left, 1 on the right.</param>
    public void SetFollowedCharacter(Character character, int side)
    {
        const float aside = 2.2f;
        (follow, beforeChoice) = (null, null);
        var pose = Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, [Body.Of(character)]);
        MoveTo(pose with { Center = pose.Center - Vector3.Transform(Vector3.UnitX, pose.Rotation) * (side * aside) }, ViewTime);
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
        MoveTo(Overview(Wide), ViewTime);
    }

    /// <summary>The battle or a wave is over: it looks at those who are left.</summary>
    public void StartBattleEndMovement(Action? doneAction)
    {
        follow = null;
        if (Everybody is { Length: > 0 } left) MoveTo(Fit(new CameraView { distance = cameraData.AIFollowDistance }, bearing, left), ViewTime);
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
        var (view, yaw) = LookPast(views.victory, bearing, mayTurn: false, winners, shapes: []);
        var pose = Fit(view, yaw, winners, overWord);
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

    /// <summary>Looks a chief in the face, before its ultimate.</summary>
    public void StartBossUseUltSkillMovement(Action? doneAction)
    {
        if (Actor is { } actor) LookAt(actor, views.chiefUltimate);
        if (doneAction is not null) MainCamera.StartRoutine(Arrive(doneAction));
    }

    /// <summary>Cuts to the face of somebody who gathers her strength, alone, and comes nearer still.</summary>
    public void StartUltimateMovement(Character actor)
    {
        const float farther = 1.25f;
        follow = null;
        Body[] bodies = [Body.Of(actor).Bust];
        var (view, yaw) = LookPast(views.ultimate, YawOf(views.ultimate, actor.Forward), mayTurn: true, bodies);
        var pose = Fit(view, yaw, bodies, lowered: 0);
        JumpTo(pose with { Distance = pose.Distance * farther });
        MoveTo(pose, ViewTime);
        fighters = [actor];
        LeaveAlone(actor, actor);
    }

    /// <summary>Shows all whom an ultimate is about, while its picture hides the way there, from the side from which one sees the blow: what that calls up stands behind them there.</summary>
    /// <param name="place">Where she strikes from.</param>
    public void StartUltSkillMovement(Character actor, Vector3 place, IEnumerable<Character> targets)
    {
        follow = null;
        Character[] struck = [.. targets.Distinct()];
        Body[] bodies = [Body.At(actor, place), .. struck.Select(static unit => Body.Of(unit).Struck)];
        CameraPose? blow = actor.IsBoss ? null : closeUp;
        var (view, yaw) = LookPast(views.victims, blow?.Yaw ?? bearing, mayTurn: blow is null, bodies, isBlow: true, shapes: ShapesOf(actor, place, struck));
        MoveTo(Fit(view, yaw, bodies, lowered: 0), ViewTime);
        fighters = [actor, .. struck];
    }

    /// <summary>After her ultimate somebody leaps back to her place. It cuts there, or she would leap past it.</summary>
    public void StartLeapHomeMovement(Character actor, Character struck)
    {
        var start = actor.model!.Transform.Position;
        LookAt(Usual, Vector3.Zero, Body.At(actor, actor.Position), Body.Of(struck), Body.At(actor, (start + actor.Position) / 2 + Vector3.UnitY * IMovement.HomeHeight));
        JumpTo(Goal);
        fighters = [actor, struck];
    }

    public override void MoveTo(CameraPose pose, float seconds)
    {
        fighters = null;
        base.MoveTo(pose, seconds);
    }

    void LookAtBoth(Character actor, Character other)
    {
        LookAt(Usual, Vector3.Zero, WithSigns(actor), WithSigns(other));
        fighters = [actor, other];
    }

    static IEnumerator Arrive(Action doneAction)
    {
        yield return Wait.Seconds(ViewTime);
        doneAction();
    }

    /// <summary>Everybody, from where the player looks, down to the rings round their feet. No panel hides those.</summary>
    /// <param name="ground">What has to be seen beside them.</param>
    CameraPose Overview(CameraView view, params Body[] ground)
    {
        const float overPanels = 0.155f, widestRing = 0.85f;
        var everybody = Everybody;
        (view, var yaw) = LookPast(view, bearing, mayTurn: everybody.Length <= Few, everybody);
        var toEye = Vector3.Transform(-Vector3.UnitZ, Angles.About(Vector3.UnitY, yaw));
        var rings = everybody.Select(body => new Body(body.Feet + toEye * MathF.Min(body.Radius, widestRing), 0, 0));
        return Fit(view, yaw, [.. everybody, .. rings, .. ground], overPanels);
    }

    /// <summary>Most of the ground on which whose turn it is may land, as far as it lies in the arena. With all of it, everybody would be small.</summary>
    Body[] LandingGround()
    {
        const int points = 5;
        const float share = 0.65f;
        if (Actor is not { IsUseUlt: false, FallArea: { } area } actor || fight.LastClickTarget is not { } target) return [];
        return [.. from part in area.GetParts(fight.clickTargets is [.., var before, _] ? before : actor, target)
            let sector = part as Sector ?? new Sector(part.center, part.radius, 360, Vector3.UnitZ, isForwardSector: true)
            from i in Enumerable.Range(0, points)
            let way = Vector3.Transform(sector.Axis, Angles.About(Vector3.UnitY, sector.angle * (i / (points - 1f) - 0.5f)))
            let place = (sector.center + way * (sector.radius * share)) with { Y = 0 }
            select new Body(place * MathF.Min(1, fight.Radius / place.Length()), 0, 0)];
    }

    /// <summary>Somebody with what stands over her head: her bar, and a pointer over whose turn it is and her target.</summary>
    Body WithSigns(Character unit)
    {
        const float bar = 0.1f, pointer = 0.65f;
        return Body.Fighting(unit) with { Signs = bar + (unit == Actor || fight.clickTargets.Contains(unit) ? pointer : 0) };
    }

    void LookAt(Character unit, CameraView view) => LookAt(view, unit.Forward, Body.Of(unit));

    /// <param name="forward">Where they look.</param>
    void LookAt(CameraView view, Vector3 forward, params ReadOnlySpan<Body> bodies)
    {
        follow = null;
        (view, var yaw) = LookPast(view, YawOf(view, forward), mayTurn: true, bodies, comesNear: true);
        MoveTo(Fit(view, yaw, bodies), ViewTime);
    }

    /// <summary>The way in which it looks at somebody who looks in a direction: from the side where it is, unless it may not turn so far there.</summary>
    float YawOf(CameraView view, Vector3 direction)
    {
        if (view.swing is not { } swing || direction == Vector3.Zero) return bearing;
        var ahead = Angles.FromRotation(Angles.Looking(direction with { Y = 0 })).Y;
        var side = Turn(ahead, Pose.Yaw) >= 0 ? swing : -swing;
        var (here, there) = (Turn(bearing, ahead + side), Turn(bearing, ahead - side));
        return bearing + Math.Clamp(MissedBy(there) + OtherSide < MissedBy(here) ? there : here, -view.turn, view.turn);

        float MissedBy(float turn) => MathF.Max(MathF.Abs(turn) - view.turn, 0);
    }
}
