namespace Kelto.BattleScene;

// What one sees while somebody chooses: the player all that she has to know, and of others who goes for whom.
public sealed partial class BattleCameraSystem
{
    /// <summary>Of so few it can see each beside the others, if it turns a little.</summary>
    const int Few = 4;

    /// <summary>From where the player looked before she chose somebody, or read of her.</summary>
    (float Yaw, float Pitch)? beforeChoice;

    /// <summary>That of the picture in which everybody was last shown.</summary>
    float aspect;

    Character? Actor => fight.nowActionCharacter;

    bool IsPlayersTurn => Actor is { Faction: Faction.Sabrel } && BattleManager.GetInstance() is { SBAI: false };

    /// <summary>The player chooses, and sees everybody.</summary>
    CameraView Wide => views.choice with { distance = cameraData.ARCEdgeBuffer };

    /// <summary>Somebody has the turn. The player sees everybody; of others one sees who it is, and who has most to fear from her.</summary>
    public void StartNextCharacterMovement()
    {
        (follow, beforeChoice, zoom) = (null, null, 0);
        if (Actor is not { } actor) return;
        if (IsPlayersTurn) ShowEverybody(Wide);
        else if (actor.WeaponType == WeaponType.HorsePython) LookAt(actor, views.chief);
        else if (fight.Characters.AliveList.Where(unit => unit.Faction != actor.Faction).MinBy(unit => Tools.GetDistanceHorizon(unit.Position, actor.Position)) is { } nearest)
            LookAtBoth(actor, nearest);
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
        if (fight.Characters.IsBossBattle)
        {
            if (isHeld) StartClickEnemyStateInitMovement();
            return;
        }
        // It may still be on its way back from her last choice.
        beforeChoice ??= (Goal.Yaw, Goal.Pitch);
        ShowEverybody(views.landing, LandingGround());
    }

    /// <summary>She chooses anew, or has read enough, and sees what she saw before.</summary>
    public void StartClickEnemyStateInitMovement()
    {
        // She may have taken over from the computer, or stepped before a foe, whom it has looked at.
        if (clearing.Fighters is not null) StartNextCharacterMovement();
        else if (beforeChoice is var (yaw, pitch)) MoveTo(From(yaw, pitch), ViewTime);
        beforeChoice = null;
    }

    /// <summary>Keeps all units in the picture if the player resizes the window while choosing a target or a landing position.</summary>
    void FollowWindow()
    {
        if (aspect == MainCamera.Aspect || isHeld || !IsPlayersTurn || BattleManager.GetInstance() is not { IsPlanning: true }) return;
        if (beforeChoice is null) ShowEverybody(Wide);
        else ShowEverybody(views.landing, LandingGround());
    }

    void LookAtBoth(Character actor, Character other)
    {
        LookAt(Usual, Vector3.Zero, WithSigns(actor), WithSigns(other));
        clearing.Fighters = [actor, other];
    }

    /// <summary>Shows all units from the player's side, and turns or climbs if something hides them.</summary>
    /// <param name="ground">Ground that has to be visible as well.</param>
    void ShowEverybody(CameraView view, params Body[] ground)
    {
        var everybody = Everybody;
        (view, var yaw) = framing.LookPast(view, bearing, turnsFrom: everybody.Length <= Few ? Pose.Yaw : null, everybody,
            // Two alone stand beside each other, or her back would be all that the player sees of her foe.
            blows: everybody is [var one, var other] ? [(one, other)] : null);
        aspect = MainCamera.Aspect;
        MoveTo(FitEverybody(view, yaw, ground), ViewTime);
    }

    /// <summary>Returns the view from which all units are visible, with the rings round their feet. No panel hides them.</summary>
    /// <param name="ground">Ground that has to be visible as well.</param>
    CameraPose FitEverybody(CameraView view, float yaw, params Body[] ground)
    {
        // Part of half the picture's height by which the panels at the lower edge push the units up.
        const float overPanels = 0.11f;
        // Radius of the largest ring round a unit's feet, in world units.
        const float widestRing = 0.85f;
        var (everybody, toCamera) = (Everybody, Vector3.Transform(-Vector3.UnitZ, Angles.About(Vector3.UnitY, yaw)));
        var rings = everybody.Select(body => new Body(body.Feet + toCamera * MathF.Min(body.Radius, widestRing), 0, 0));
        return framing.FitBelowHealthBar(view, yaw, [.. everybody, .. rings, .. ground], overPanels);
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
}
