using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player selects a landing position, by a drag from the target or by another touch on the ground. The release confirms it.
/// Some units can attack further targets before they land. A tap on another enemy replaces the target. A tap on a position where the unit cannot land only
/// shows the reason.
/// A second finger or the right mouse button cancels the attack.
/// </summary>
public sealed class ClickFallAreaBattleState() : IBattleState("點擊落地點")
{
    /// <summary>Minimum movement of a drag, in pixels. A touch that moves less is a tap, which selects only the target.</summary>
    const float MinDragDistance = 24;

    /// <summary>Maximum distance between the two taps of a double tap, in pixels.</summary>
    const float DoubleTapDistance = 60;

    /// <summary>
    /// Maximum time between the selection of the target and the second tap of a double tap, in seconds. It is this long because slow devices report the second
    /// tap late.
    /// </summary>
    const float DoubleTapSeconds = 0.7f;

    /// <summary>Distance between two positions that are checked for free space, in world units.</summary>
    const float GridStep = 0.15f;

    /// <summary>Distance between two positions that are checked for a formation, in world units.</summary>
    const float FormationGridStep = 0.45f;

    readonly Character actor = Fight.nowActionCharacter!;
    Vector3 fallAreaPosition;
    bool isLastInFallArea, hasCollision;

    /// <summary>
    /// The best formation (a polygon of allies that makes them stronger) that the attacker can complete if it lands near this target; null if there is none.
    /// </summary>
    Formation? possibleFormation;

    static BattleInfoUI Info => Core.GetUI<BattleInfoUI>()!;

    static ClickFallSystem Ground => Core.GetSystem<ClickFallSystem>()!;

    static PredictivePathRenderSystem? Lines => Core.GetSystem<PredictivePathRenderSystem>();

    static Camera View => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    static Character Target => Fight.LastClickTarget!;

    /// <summary>The unit from which the path to the last target starts: the attacker, or the previous target.</summary>
    Character AttackOrigin => Fight.clickTargets is [.., var before, _] ? before : actor;

    /// <summary>True if the pointer is outside of the landing area.</summary>
    public bool IsOutside { get; private set; }

    /// <summary>True if the position under the pointer is not free, so that the unit cannot land there.</summary>
    public bool IsBlocked { get; private set; }

    bool KnocksTargetBack => actor.WeaponType == WeaponType.Heavy && !Target.IsBoss;

    /// <summary>False if the edge of the arena, obstacles and other units leave no landing position at this target.</summary>
    public bool HasFreePosition { get; private set; } = true;

    /// <summary>True if the unit can attack another enemy before it lands.</summary>
    public bool CanAttackFurther { get; private set; }

    protected override IEnumerator Play()
    {
        ShowArea();
        var (touched, hasMoved, opened) = (Input.Pointer, false, Clock.UnscaledTime);
        var isDragging = GameManager.GetInstance()!.UserConfig!.isDragControl && Input.IsDown(Key.MouseLeft);
        while (!IsCancelled && !Battle.IsComputerTurn)
        {
            if (!isDragging && Input.WasPressed(Key.MouseLeft) && Hits.First(Input.Pointer) is null)
            {
                if (Info.IsVisible)
                {
                    // If the player taps beside the information panel, only close the panel. The tap does not select a landing position.
                    Info.HideCanvas();
                    yield return null;
                    continue;
                }
                var tapped = Battle.FindTargetUnderPointer(FactionLimitation.Enemy);
                if (tapped is not null && !Fight.clickTargets.Contains(tapped) && !CanAddTarget(tapped))
                {
                    Battle.ReplaceTarget(tapped);
                    yield break;
                }
                // A second tap on the target must not select the ground behind it, because a double tap would then start the attack at once. A drag that starts
                // at the target does select the ground.
                // Also compare the distance: the camera moves after the first tap, so the target may no longer be under the finger.
                var isDoubleTap = Clock.UnscaledTime - opened < DoubleTapSeconds && Vector2.Distance(touched, Input.Pointer) < DoubleTapDistance;
                (isDragging, hasMoved, touched) = (true, tapped is null && !isDoubleTap, Input.Pointer);
            }
            if (isDragging && TryAddTarget()) (touched, hasMoved) = (Input.Pointer, false);
            // A mouse pointer shows the landing position even before a button is pressed.
            var isOnGround = isDragging || Hits.First(Input.Pointer) is null;
            hasMoved |= isOnGround && Vector2.Distance(touched, Input.Pointer) >= MinDragDistance;
            if (isOnGround && hasMoved)
            {
                UpdatePreview();
                if (isDragging && !Input.IsDown(Key.MouseLeft))
                {
                    var canLand = !IsOutside && !IsBlocked;
                    AudioController.Instance?.PlaySE(canLand ? "place" : "error").Forget();
                    if (canLand) yield break;
                }
            }
            isDragging &= Input.IsDown(Key.MouseLeft);
            yield return null;
        }
        if (!Battle.IsComputerTurn) AudioController.Instance?.PlaySE("cancel").Forget();
        Fight.clickTargets.Clear();
    }

    public override void ExitState()
    {
        base.ExitState();
        Ground.CloseFallProjector();
        Ground.HideMarker();
        SetOutlines(isShown: false);
        actor.model?.phantom.OrNull()?.ActiveSelf = false;
        foreach (var enemy in Fight.Characters.EnemyAliveList) enemy.model?.phantom.OrNull()?.ActiveSelf = false;
        Battle.PreviewHits([]);
        Core.GetUI<FormationUI>()?.HidePreview();
    }

    void ShowArea()
    {
        (fallAreaPosition, isLastInFallArea, IsOutside, IsBlocked) = (Target.Position, false, false, false);
        Ground.CloseFallProjector();
        if (actor.FallArea is { } area) Ground.SetupProjector(area, AttackOrigin, Target);
        HasFreePosition = FindFreePositions(GridStep).Any();
        CanAttackFurther = Fight.Characters.EnemyAliveList.Exists(CanAddTarget);
        possibleFormation = FindFormation();
        Lines?.ChangeLineColor(HasFreePosition);
        SetOutlines(isShown: true);
        Battle.TintTargets(Fight.clickTargets);
        ShowFormation(null);
    }

    /// <summary>Outlines the selected targets, the enemies that can become further targets, and the preview of the attacker at its landing position.</summary>
    void SetOutlines(bool isShown)
    {
        var outline = Battle.battleOutline;
        foreach (var reason in (BattleOutLineType[])[BattleOutLineType.ClickTarget, BattleOutLineType.ExtraClickTarget, BattleOutLineType.ClickFallArea])
            outline.RemoveTargetByType(reason);
        if (!isShown) return;
        outline.ChangeColorByFaction(FactionLimitation.Enemy);
        outline.AddTarget(actor.model?.phantom, BattleOutLineType.ClickFallArea);
        foreach (var enemy in Fight.Characters.EnemyAliveList)
            if (Fight.clickTargets.Contains(enemy)) outline.AddTarget(enemy.Appearance.SceneObject, BattleOutLineType.ClickTarget);
            else if (CanAddTarget(enemy)) outline.AddTarget(enemy.Appearance.SceneObject, BattleOutLineType.ExtraClickTarget);
    }

    bool CanAddTarget(Character enemy) => actor.Attr.ExtraHitNum >= Fight.clickTargets.Count && !Fight.clickTargets.Contains(enemy)
        && IsInArea(enemy.Position) && Battle.CanTarget(enemy, FactionLimitation.Enemy);

    /// <summary>Returns the positions in the landing area where the unit can stand. The area is checked in a grid.</summary>
    /// <param name="step">Distance between two positions of the grid, in world units.</param>
    IEnumerable<Vector3> FindFreePositions(float step)
    {
        if (actor.FallArea is not { } area) return [actor.Position];
        var (center, reach) = (area.GetCenterPosition(), Enumerable.Range(0, area.length.Count).Max(area.GetReach));
        var count = (int)(2 * reach / step) + 1;
        return Enumerable.Range(0, count * count).Select(i => center + new Vector3(i / count * step - reach, 0, i % count * step - reach)).Where(IsFree)
            .Select(static position => position with { Y = Fight.Terrain.GetHeight(position) });
    }

    Formation? FindFormation()
    {
        var landing = actor.FallPosition;
        var found = FindFreePositions(FormationGridStep).Select(FindFormationFrom).OfType<Formation>()
            .OrderByDescending(static formation => formation.Members.Length).ThenBy(static formation => formation.Irregularity).FirstOrDefault();
        actor.FallPosition = landing;
        return found;
    }

    Formation? FindFormationFrom(Vector3 position)
    {
        actor.FallPosition = position;
        var targetPosition = KnocksTargetBack ? KnockBack.PreviewMoveBack(actor, Target, new MoveBackAction()) : Target.Position;
        return Fight.Formations.Find(actor, unit => unit == actor ? position : unit == Target ? targetPosition : unit.Position);
    }

    bool IsFree(Vector3 position) => IsInArea(position) && !Ground.CheckOverLap(position with { Y = Fight.Terrain.GetHeight(position) });

    bool IsInArea(Vector3 position) => actor.FallArea?.CheckPoint(AttackOrigin, Target, position with { Y = 0 }) ?? true;

    bool TryAddTarget()
    {
        if (actor.Attr.ExtraHitNum < Fight.clickTargets.Count || Battle.FindTargetUnderPointer(FactionLimitation.Enemy) is not { } enemy || !CanAddTarget(enemy))
            return false;
        Battle.AddToClickTargets(enemy);
        ShowArea();
        return true;
    }

    /// <summary>Shows what the attack will do if the unit lands at the pointer.</summary>
    void UpdatePreview()
    {
        Core.GetSystem<ActionLineSystem>()!.ShowTargetAgain();
        IsOutside = !CheckInFallArea(View.ScreenToRay(Input.Pointer));
        IsBlocked = !IsOutside && Ground.CheckOverLap(fallAreaPosition);
        var canLand = !IsOutside && !IsBlocked;
        Fight.SetLandingPosition(fallAreaPosition);
        Ground.ShowMarker(fallAreaPosition, actor.ColliderRadius, canLand);
        Lines?.ChangeLineColor(canLand);
        Battle.battleOutline.SetLanding(canLand);
        ShowPreviewModel(actor, fallAreaPosition, Tools.GetDirectionHorizon(fallAreaPosition, Target.Position), "Stand01");
        Fight.Rules.FindTargetsOnly();
        Battle.PreviewHits([.. Fight.Rules.PreviewAttackUnderers.SelectMany(static units => units)]);
        if (KnocksTargetBack) PreviewKnockback();
        ShowFormation(canLand ? FindFormationFrom(fallAreaPosition) : null);
    }

    /// <summary>
    /// Shows the formation that the units make if the attacker lands at the selected position. If they make none, shows a hint to a formation that is possible
    /// with another landing position.
    /// </summary>
    /// <param name="finishedFormation">The formation with the selected position; null if there is none.</param>
    void ShowFormation(Formation? finishedFormation)
    {
        var panel = Core.GetUI<FormationUI>()!;
        panel.HidePreview();
        if ((finishedFormation ?? possibleFormation) is { } formation) panel.Preview(formation, actor, isMade: finishedFormation is not null);
        if (finishedFormation is not null) Battle.TintFormation(finishedFormation.Members.Where(unit => unit != actor));
    }

    /// <summary>
    /// Finds the landing position under the pointer. If the pointer leaves the landing area, the position first stays at the edge of the area.
    /// </summary>
    /// <returns>False if the pointer is too far outside of the landing area.</returns>
    bool CheckInFallArea(Ray ray)
    {
        if (!Fight.RaycastHDO(ray, out var hit, 1000)) return false;
        // The finger covers the touched point, so the unit lands a little farther from the camera. If that position is not free, the unit lands at the touched
        // point itself.
        var away = (View.Transform.Forward with { Y = 0 }).Normalized();
        fallAreaPosition = (hit.point + away * actor.ColliderRadius) with { Y = 0 };
        if (!IsFree(fallAreaPosition) && IsFree(hit.point)) fallAreaPosition = hit.point with { Y = 0 };
        isLastInFallArea |= IsInArea(hit.point);
        if (IsInArea(fallAreaPosition)) isLastInFallArea = true;
        else if (isLastInFallArea && actor.FallArea!.CheckTransitionPoint(AttackOrigin, Target, fallAreaPosition))
            fallAreaPosition = actor.FallArea.GetFallAreaPositionHorizon(AttackOrigin, Target, fallAreaPosition);
        else isLastInFallArea = false;
        fallAreaPosition.Y = Fight.Terrain.GetHeight(fallAreaPosition);
        return isLastInFallArea;
    }

    /// <summary>Shows where a heavy weapon knocks the target back to, and whether the target hits an obstacle there.</summary>
    void PreviewKnockback()
    {
        var knockback = new MoveBackAction();
        KnockBack.PreviewMoveBack(actor, Target, knockback);
        hasCollision = knockback.moveBackHitType != MoveBackAction.MoveBackHitType.none;
        Lines?.ChangeMoveBackPhotomColor(hasCollision);
        ShowPreviewModel(Target, knockback.undererPos, Tools.GetDirectionHorizon(knockback.undererPos, fallAreaPosition), hasCollision ? "CounterFall01_03" : "Stand01");
    }

    static void ShowPreviewModel(Character unit, Vector3 position, Vector3 forward, string pose)
    {
        if (unit.model is not { } model || model.phantom.OrNull() is not { } phantom) return;
        phantom.ActiveSelf = Lines!.IsShown;
        phantom.Transform.Position = position;
        if (forward != Vector3.Zero) phantom.Transform.Forward = forward;
        if (model.phantomAnimator?.State().IsNamed(pose) == false) model.phantomAnimator.Play(pose);
    }
}
