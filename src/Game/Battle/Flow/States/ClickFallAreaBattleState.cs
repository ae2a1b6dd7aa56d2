using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player selects a landing position: by a drag from the target, or by another touch on the ground. The release confirms it.
/// Some units can attack further targets on the way. A tap on another enemy replaces the target. A tap where the unit cannot land only shows the reason.
/// A second finger or the right mouse button cancels the attack.
/// </summary>
public sealed class ClickFallAreaBattleState() : IBattleState("點擊落地點")
{
    /// <summary>Minimum movement of a drag, in pixels. A touch that moves less is a tap, which selects only the target.</summary>
    const float LeastDrag = 24;

    /// <summary>Largest distance between the two taps of a double tap, in pixels.</summary>
    const float DoubleTapDistance = 60;

    /// <summary>Longest time between the selection of the target and the second tap of a double tap, in seconds. On a slow device, that tap arrives two long frames later.</summary>
    const float DoubleTapSeconds = 0.7f;

    /// <summary>Distance between two positions that are checked for room, in world units.</summary>
    const float Step = 0.15f;

    /// <summary>Distance between two positions that are checked for a formation, in world units.</summary>
    const float FormationStep = 0.45f;

    readonly Character actor = Fight.nowActionCharacter!;
    Vector3 fallAreaPosition;
    bool isLastInFallArea, isThrownAgainst;

    /// <summary>The best formation that the unit can make beside its target; null if there is none.</summary>
    Formation? possible;

    static BattleInfoUI Info => Core.GetUI<BattleInfoUI>()!;

    static ClickFallSystem Ground => Core.GetSystem<ClickFallSystem>()!;

    static PredictivePathRenderSystem? Lines => Core.GetSystem<PredictivePathRenderSystem>();

    static Camera View => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    static Character Target => Fight.LastClickTarget!;

    /// <summary>The unit from which the route to the last target starts: the attacker, or the previous target.</summary>
    Character Start => Fight.clickTargets is [.., var before, _] ? before : actor;

    /// <summary>True if the pointer is outside of the landing area.</summary>
    public bool IsOutside { get; private set; }

    /// <summary>True if the unit has no room at the pointer.</summary>
    public bool IsTaken { get; private set; }

    bool IsTargetThrown => actor.WeaponType == WeaponType.Heavy && !Target.IsBoss;

    /// <summary>False if the edge of the arena, obstacles and other units leave no landing position at this target.</summary>
    public bool HasRoom { get; private set; } = true;

    /// <summary>True if the unit can attack another enemy before it lands.</summary>
    public bool CanGoOn { get; private set; }

    protected override IEnumerator Play()
    {
        ShowArea();
        var (touched, hasMoved, opened) = (Input.Pointer, false, Clock.UnscaledTime);
        var isDragging = GameManager.GetInstance()!.UserConfig!.isDragControl && Input.IsDown(Key.MouseLeft);
        while (!IsCancelled && !Battle.IsLedByComputer)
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
                var tapped = Battle.FindTapped(FactionLimitation.Enemy);
                if (tapped is not null && !Fight.clickTargets.Contains(tapped) && !CanTakeIn(tapped))
                {
                    Battle.AimInstead(tapped);
                    yield break;
                }
                // A tap on a chosen target does not choose the ground behind it, or a double tap would attack at once. A drag from there does.
                // The camera moves after the first tap, so the target may no longer be under the finger.
                var isDoubleTap = Clock.UnscaledTime - opened < DoubleTapSeconds && Vector2.Distance(touched, Input.Pointer) < DoubleTapDistance;
                (isDragging, hasMoved, touched) = (true, tapped is null && !isDoubleTap, Input.Pointer);
            }
            if (isDragging && TakeFurtherTarget()) (touched, hasMoved) = (Input.Pointer, false);
            // A mouse pointer shows the landing position even before a button is pressed.
            var isOnGround = isDragging || Hits.First(Input.Pointer) is null;
            hasMoved |= isOnGround && Vector2.Distance(touched, Input.Pointer) >= LeastDrag;
            if (isOnGround && hasMoved)
            {
                Follow();
                if (isDragging && !Input.IsDown(Key.MouseLeft))
                {
                    var canLand = !IsOutside && !IsTaken;
                    AudioController.Instance?.PlaySE(canLand ? "place" : "error").Forget();
                    if (canLand) yield break;
                }
            }
            isDragging &= Input.IsDown(Key.MouseLeft);
            yield return null;
        }
        if (!Battle.IsLedByComputer) AudioController.Instance?.PlaySE("cancel").Forget();
        Fight.clickTargets.Clear();
    }

    public override void ExitState()
    {
        base.ExitState();
        Ground.CloseFallProjector();
        Ground.HideMarker();
        Outline(isShown: false);
        actor.model?.phantom.OrNull()?.ActiveSelf = false;
        foreach (var foe in Fight.Characters.EnemyAliveList) foe.model?.phantom.OrNull()?.ActiveSelf = false;
        Battle.ShowVictims([]);
        Core.GetUI<FormationUI>()?.HidePreview();
    }

    void ShowArea()
    {
        (fallAreaPosition, isLastInFallArea, IsOutside, IsTaken) = (Target.Position, false, false, false);
        Ground.CloseFallProjector();
        if (actor.FallArea is { } area) Ground.SetupProjector(area, Start, Target);
        HasRoom = FindRoom(Step).Any();
        CanGoOn = Fight.Characters.EnemyAliveList.Exists(CanTakeIn);
        possible = FindFormation();
        Lines?.ChangeLineColor(HasRoom);
        Outline(isShown: true);
        Battle.ShowReached(Fight.clickTargets);
        ShowFormation(null);
    }

    /// <summary>Outlines the chosen targets, the enemies that can become further targets, and the preview of the attacker at its landing position.</summary>
    void Outline(bool isShown)
    {
        var outline = Battle.battleOutline;
        foreach (var reason in (BattleOutLineType[])[BattleOutLineType.ClickTarget, BattleOutLineType.ExtraClickTarget, BattleOutLineType.ClickFallArea])
            outline.RemoveTargetByType(reason);
        if (!isShown) return;
        outline.ChangeColorByFaction(FactionLimitation.Enemy);
        outline.AddTarget(actor.model?.phantom, BattleOutLineType.ClickFallArea);
        foreach (var foe in Fight.Characters.EnemyAliveList)
            if (Fight.clickTargets.Contains(foe)) outline.AddTarget(foe.Appearance.SceneObject, BattleOutLineType.ClickTarget);
            else if (CanTakeIn(foe)) outline.AddTarget(foe.Appearance.SceneObject, BattleOutLineType.ExtraClickTarget);
    }

    bool CanTakeIn(Character foe) => actor.Attr.ExtraHitNum >= Fight.clickTargets.Count && !Fight.clickTargets.Contains(foe)
        && IsInArea(foe.Position) && Battle.CanAimAt(foe, FactionLimitation.Enemy);

    /// <summary>Returns free landing positions in a grid.</summary>
    /// <param name="step">Distance between two positions of the grid, in world units.</param>
    IEnumerable<Vector3> FindRoom(float step)
    {
        if (actor.FallArea is not { } area) return [actor.Position];
        var (center, reach) = (area.GetCenterPosition(), Enumerable.Range(0, area.length.Count).Max(area.GetReach));
        var count = (int)(2 * reach / step) + 1;
        return Enumerable.Range(0, count * count).Select(i => center + new Vector3(i / count * step - reach, 0, i % count * step - reach)).Where(IsFree)
            .Select(static place => place with { Y = Fight.Terrain.GetHeight(place) });
    }

    Formation? FindFormation()
    {
        var landing = actor.FallPosition;
        var found = FindRoom(FormationStep).Select(FindFormationFrom).OfType<Formation>()
            .OrderByDescending(static formation => formation.Members.Length).ThenBy(static formation => formation.Irregularity).FirstOrDefault();
        actor.FallPosition = landing;
        return found;
    }

    Formation? FindFormationFrom(Vector3 place)
    {
        actor.FallPosition = place;
        var targetPlace = IsTargetThrown ? KnockBack.PreviewMoveBack(actor, Target, new MoveBackAction()) : Target.Position;
        return Fight.Formations.Find(actor, unit => unit == actor ? place : unit == Target ? targetPlace : unit.Position);
    }

    bool IsFree(Vector3 place) => IsInArea(place) && !Ground.CheckOverLap(place with { Y = Fight.Terrain.GetHeight(place) });

    bool IsInArea(Vector3 place) => actor.FallArea?.CheckPoint(Start, Target, place with { Y = 0 }) ?? true;

    bool TakeFurtherTarget()
    {
        if (actor.Attr.ExtraHitNum < Fight.clickTargets.Count || Battle.FindTapped(FactionLimitation.Enemy) is not { } foe || !CanTakeIn(foe))
            return false;
        Battle.AddToClickTargets(foe);
        ShowArea();
        return true;
    }

    /// <summary>Shows what the attack will do if the unit lands at the pointer.</summary>
    void Follow()
    {
        Core.GetSystem<ActionLineSystem>()!.ShowTargetAgain();
        IsOutside = !CheckInFallArea(View.ScreenToRay(Input.Pointer));
        IsTaken = !IsOutside && Ground.CheckOverLap(fallAreaPosition);
        var canLand = !IsOutside && !IsTaken;
        Fight.SetLandingPosition(fallAreaPosition);
        Ground.ShowMarker(fallAreaPosition, actor.ColliderRadius, canLand);
        Lines?.ChangeLineColor(canLand);
        Battle.battleOutline.SetLanding(canLand);
        PlacePhantom(actor, fallAreaPosition, Tools.GetDirectionHorizon(fallAreaPosition, Target.Position), "Stand01");
        Fight.Rules.FindTargetsOnly();
        Battle.ShowVictims([.. Fight.Rules.PreviewAttackUnderers.SelectMany(static units => units)]);
        if (IsTargetThrown) ShowThrow();
        ShowFormation(canLand ? FindFormationFrom(fallAreaPosition) : null);
    }

    /// <summary>Shows the formation that the landing position makes. If it makes none, the possible formation is shown as a hint.</summary>
    void ShowFormation(Formation? made)
    {
        var panel = Core.GetUI<FormationUI>()!;
        panel.HidePreview();
        if ((made ?? possible) is { } formation) panel.Preview(formation, actor, isMade: made is not null);
        if (made is not null) Battle.ShowJoined(made.Members.Where(unit => unit != actor));
    }

    /// <summary>Finds the landing position under the pointer. A position just outside of the area moves to its edge if the pointer was inside before.</summary>
    /// <returns>False if the pointer is outside of the landing area.</returns>
    bool CheckInFallArea(Ray ray)
    {
        if (!Fight.RaycastHDO(ray, out var hit, 1000)) return false;
        // The finger covers the touched point, so the unit lands a little behind it. If there is no room behind it, the touched point itself counts.
        var away = (View.Transform.Forward with { Y = 0 }).Normalized();
        fallAreaPosition = (hit.point + away * actor.ColliderRadius) with { Y = 0 };
        if (!IsFree(fallAreaPosition) && IsFree(hit.point)) fallAreaPosition = hit.point with { Y = 0 };
        isLastInFallArea |= IsInArea(hit.point);
        if (IsInArea(fallAreaPosition)) isLastInFallArea = true;
        else if (isLastInFallArea && actor.FallArea!.CheckTransitionPoint(Start, Target, fallAreaPosition))
            fallAreaPosition = actor.FallArea.GetFallAreaPositionHorizon(Start, Target, fallAreaPosition);
        else isLastInFallArea = false;
        fallAreaPosition.Y = Fight.Terrain.GetHeight(fallAreaPosition);
        return isLastInFallArea;
    }

    /// <summary>Shows where a heavy weapon knocks the target back to, and whether the target hits an obstacle there.</summary>
    void ShowThrow()
    {
        var thrown = new MoveBackAction();
        KnockBack.PreviewMoveBack(actor, Target, thrown);
        isThrownAgainst = thrown.moveBackHitType != MoveBackAction.MoveBackHitType.none;
        Lines?.ChangeMoveBackPhotomColor(isThrownAgainst);
        PlacePhantom(Target, thrown.undererPos, Tools.GetDirectionHorizon(thrown.undererPos, fallAreaPosition), isThrownAgainst ? "CounterFall01_03" : "Stand01");
    }

    static void PlacePhantom(Character unit, Vector3 place, Vector3 forward, string pose)
    {
        if (unit.model is not { } model || model.phantom.OrNull() is not { } phantom) return;
        phantom.ActiveSelf = Lines!.IsShown;
        phantom.Transform.Position = place;
        if (forward != Vector3.Zero) phantom.Transform.Forward = forward;
        if (model.phantomAnimator?.State().IsNamed(pose) == false) model.phantomAnimator.Play(pose);
    }
}
