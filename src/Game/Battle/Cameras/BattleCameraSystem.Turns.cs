namespace Kelto.BattleScene;

// Camera views during the selection of an action. In the player's turn, the camera shows all units. In an enemy's turn, it shows the attacker and its target.
public sealed partial class BattleCameraSystem
{
    /// <summary>
    /// If the battle has at most this many units, the camera turns so that they don't hide each other. With more units, it keeps its direction.
    /// </summary>
    const int MaxUnitsToTurn = 4;

    /// <summary>Angles of the camera before the player selected a target or opened the information about a unit; null otherwise.</summary>
    (float Yaw, float Pitch)? previousAngles;

    /// <summary>Aspect ratio (width divided by height) of the window when the camera last showed all units.</summary>
    float aspect;

    Character? Actor => fight.nowActionCharacter;

    bool IsPlayersTurn => Actor is { Faction: Faction.Sabrel } && BattleManager.GetInstance() is { SBAI: false };

    /// <summary>The view of all units in the player's turn.</summary>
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

    /// <summary>Shows the landing area after the player has selected a target.</summary>
    public void StartClickOnEnemyMovement()
    {
        // In a boss battle, keep the current view. The boss is so large that it would fill the screen in a closer one.
        if (fight.Characters.IsBossBattle)
        {
            if (isShowingInfo) StartClickEnemyStateInitMovement();
            return;
        }
        // Save the pose to which the camera moves, because it may not have arrived yet.
        previousAngles ??= (Goal.Yaw, Goal.Pitch);
        ShowAllUnits(views.landing, GetLandingPoints());
    }

    /// <summary>Returns to the previous view when the player selects another target or closes the information about a unit.</summary>
    public void StartClickEnemyStateInitMovement()
    {
        // If the camera has just shown single units, for example in automatic battle, there is no previous view to return to. Show the start of the turn
        // instead.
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

    /// <summary>Shows all units from the player's side. If something hides a unit, the camera turns or moves up.</summary>
    /// <param name="ground">Parts of the ground that must be visible as well.</param>
    void ShowAllUnits(CameraView view, params Body[] ground)
    {
        var units = AllUnits;
        (view, var yaw) = framing.FindFreeView(view, playerYaw, currentYaw: units.Length <= MaxUnitsToTurn ? Pose.Yaw : null, units,
            // Show the last two units side by side. Otherwise, the companion's back would hide the enemy.
            pairs: units is [var one, var other] ? [(one, other)] : null);
        aspect = MainCamera.Aspect;
        MoveTo(FitAllUnits(view, yaw, ground), ViewTime);
    }

    /// <summary>Returns the view from which all units are visible, with the rings around their feet. No panel hides them.</summary>
    /// <param name="yaw">Horizontal direction of the camera, in degrees.</param>
    /// <param name="ground">Parts of the ground that must be visible as well.</param>
    CameraPose FitAllUnits(CameraView view, float yaw, params Body[] ground)
    {
        // Distance by which the units are moved up on the screen, so that the panels at the lower edge do not cover them, as a fraction (0 to 1) of half the
        // screen's height.
        const float overPanels = 0.11f;
        // Radius of the largest ring around a unit's feet, in world units.
        const float widestRing = 0.85f;
        var (units, toCamera) = (AllUnits, Vector3.Transform(-Vector3.UnitZ, Angles.AroundAxis(Vector3.UnitY, yaw)));
        var rings = units.Select(body => new Body(body.Feet + toCamera * MathF.Min(body.Radius, widestRing), 0, 0));
        return framing.FitBelowHealthBar(view, yaw, [.. units, .. rings, .. ground], overPanels);
    }

    /// <summary>
    /// Returns points of the landing area that must be visible. They are inside the area instead of at its edge. Otherwise, the camera would be so far away
    /// that the units are too small.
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

    /// <summary>Returns the space that a unit needs in the view, including the health bar and the pointer above its head.</summary>
    Body GetBodyWithBars(Character unit)
    {
        const float bar = 0.1f, pointer = 0.65f;
        return Body.OfArmedUnit(unit) with { SpaceAbove = bar + (unit == Actor || fight.clickTargets.Contains(unit) ? pointer : 0) };
    }
}
