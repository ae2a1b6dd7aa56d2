namespace Kelto.BattleScene;

// This part of the class selects the camera views before an action. In the player's turn, the camera shows all units. In an enemy's turn, it shows the attacker
// and its target.
public sealed partial class BattleCameraSystem
{
    /// <summary>
    /// If the battle has at most this many units, the camera turns at the start of the player's turn so that no unit hides another. With more units, it keeps
    /// its direction.
    /// </summary>
    const int MaxUnitsToTurn = 4;

    /// <summary>
    /// The camera moves closer when the player selects a target or opens the information about a unit. These are its angles before that, in degrees, to return
    /// to them later. Null while there is nothing to return to.
    /// </summary>
    (float Yaw, float Pitch)? previousAngles;

    /// <summary>Aspect ratio (width divided by height) of the window when the camera last showed all units.</summary>
    float aspect;

    Character? Actor => fight.nowActionCharacter;

    bool IsPlayersTurn => Actor is { Faction: Faction.Sabrel } && BattleManager.GetInstance() is { SBAI: false };

    /// <summary>Settings for the camera view of all units while the player selects a target.</summary>
    CameraView ChoiceView => views.choice with { distance = cameraData.ARCEdgeBuffer };

    /// <summary>Shows the start of a turn. In the player's turn, the camera shows all units, otherwise the current unit and its nearest enemy.</summary>
    public void StartNextCharacterMovement()
    {
        (pursuit, previousAngles, zoom) = (null, null, 0);
        if (Actor is not { } actor) return;
        if (IsPlayersTurn) ShowAllUnits(ChoiceView);
        else if (actor.WeaponType == WeaponType.HorsePython) LookAt(actor, views.chief);
        else if (fight.Characters.AliveList.Where(unit => unit.Faction != actor.Faction).MinBy(unit => Tools.GetDistanceHorizon(unit.Position, actor.Position)) is { } nearest)
            LookAtBoth(actor, nearest);
    }

    /// <summary>Shows the current unit and the target that the computer has selected.</summary>
    public void StartAimMovement()
    {
        if (Actor is { WeaponType: not WeaponType.HorsePython } actor && fight.LastClickTarget is { } target) LookAtBoth(actor, target);
    }

    /// <summary>After the player has selected a target, moves the camera so that the area is visible in which the attacker can land.</summary>
    public void StartClickOnEnemyMovement()
    {
        // In a boss battle, keep the current view. In a closer one, the large boss would fill the screen.
        if (fight.Characters.IsBossBattle)
        {
            if (isShowingInfo) StartClickEnemyStateInitMovement();
            return;
        }
        // Save the angles to which the camera moves, not its current ones. The camera may not have arrived yet.
        previousAngles ??= (Goal.Yaw, Goal.Pitch);
        ShowAllUnits(views.landing, GetLandingPoints());
    }

    /// <summary>Moves the camera back to the view that it had before the player selected a target or opened the information about a unit.</summary>
    public void StartClickEnemyStateInitMovement()
    {
        // In automatic fighting, the camera shows only single units, so there is no previous view of all units. Show the view for the start of a turn instead.
        if (obstacles.ShownUnits is not null) StartNextCharacterMovement();
        else if (previousAngles is var (yaw, pitch)) MoveTo(GetViewOfAll(yaw, pitch), ViewTime);
        previousAngles = null;
    }

    /// <summary>Keeps all units visible if the player resizes the window while selecting a target or a landing position.</summary>
    void AdaptToWindow()
    {
        if (aspect == MainCamera.Aspect || isShowingInfo || !IsPlayersTurn || BattleManager.GetInstance() is not { IsPlanning: true }) return;
        if (previousAngles is null) ShowAllUnits(ChoiceView);
        else ShowAllUnits(views.landing, GetLandingPoints());
    }

    void LookAtBoth(Character actor, Character other)
    {
        LookAt(PairView, Vector3.Zero, GetBodyWithBars(actor), GetBodyWithBars(other));
        obstacles.ShownUnits = [actor, other];
    }

    /// <summary>Shows all units from the direction that the player has selected. If something hides a unit, the camera turns or moves up.</summary>
    /// <param name="ground">Parts of the ground that must be visible as well.</param>
    void ShowAllUnits(CameraView view, params Body[] ground)
    {
        var units = AllUnits;
        (view, var yaw) = framing.FindFreeView(view, playerYaw, currentYaw: units.Length <= MaxUnitsToTurn ? Pose.Yaw : null, units,
            // If only two units are left, show them side by side. Otherwise, the companion's back would hide the enemy.
            pairs: units is [var one, var other] ? [(one, other)] : null);
        aspect = MainCamera.Aspect;
        MoveTo(FitAllUnits(view, yaw, ground), ViewTime);
    }

    /// <summary>Returns a camera position from which all units and the rings around their feet are visible. No panel covers them.</summary>
    /// <param name="yaw">Horizontal direction of the camera, in degrees.</param>
    /// <param name="ground">Parts of the ground that must be visible as well.</param>
    CameraPose FitAllUnits(CameraView view, float yaw, params Body[] ground)
    {
        // The units are moved up on the screen by this distance, so that the panels at the lower edge do not cover them. It is a fraction (0 to 1) of half the
        // screen's height.
        const float overPanels = 0.11f;
        // Maximum distance from the middle of a unit to the ring on the ground around it, in world units.
        const float widestRing = 0.85f;
        var (units, toCamera) = (AllUnits, Vector3.Transform(-Vector3.UnitZ, Angles.AroundAxis(Vector3.UnitY, yaw)));
        var rings = units.Select(body => new Body(body.Feet + toCamera * MathF.Min(body.Radius, widestRing), 0, 0));
        return framing.FitBelowHealthBar(view, yaw, [.. units, .. rings, .. ground], overPanels);
    }

    /// <summary>
    /// Returns points on the ground that the camera must show, so that the player can select a landing position. They are not at the edge of the possible area,
    /// because the camera would then have to be very far away.
    /// </summary>
    Body[] GetLandingPoints()
    {
        const int points = 5;
        const float fraction = 0.65f;
        if (Actor is not { IsUseUlt: false, FallArea: { } area } actor || fight.LastClickTarget is not { } target) return [];
        return [.. from part in area.GetParts(fight.clickTargets is [.., var before, _] ? before : actor, target)
            let sector = part as Sector ?? new Sector(part.center, part.radius, 360, Vector3.UnitZ, isForwardSector: true)
            from i in Enumerable.Range(0, points)
            let direction = Vector3.Transform(sector.Axis, Angles.AroundAxis(Vector3.UnitY, sector.angle * (i / (points - 1f) - 0.5f)))
            let position = (sector.center + direction * (sector.radius * fraction)) with { Y = 0 }
            select new Body(position * MathF.Min(1, fight.Radius / position.Length()), 0, 0)];
    }

    /// <summary>Returns the space that a unit needs on the screen, including the health bar and the arrow above its head.</summary>
    Body GetBodyWithBars(Character unit)
    {
        const float bar = 0.1f, pointer = 0.65f;
        return Body.OfArmedUnit(unit) with { SpaceAbove = bar + (unit == Actor || fight.clickTargets.Contains(unit) ? pointer : 0) };
    }
}
