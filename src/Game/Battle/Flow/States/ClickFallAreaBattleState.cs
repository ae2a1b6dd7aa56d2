using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player chooses where to land: she drags on from the target, or touches the ground anew, and lets go.
/// On the way she may take in more targets, if the attacker can. Who taps another foe aims at that one instead, who lets go where nobody can
/// land is told why, and panels may be read meanwhile. A second finger or the right button takes all of it back.
/// </summary>
public sealed class ClickFallAreaBattleState() : IBattleState("點擊落地點")
{
    /// <summary>A touch that has moved less than this was a tap, which has only chosen the target.</summary>
    const float LeastDrag = 24;

    /// <summary>Largest distance between the two taps of a double tap, in pixels.</summary>
    const float DoubleTapDistance = 60;

    /// <summary>So far apart are the places at which room is looked for, and those from which friends might be joined.</summary>
    const float Step = 0.15f, FormationStep = 0.45f;

    readonly Character actor = Fight.nowActionCharacter!;
    Vector3 fallAreaPosition;
    bool isLastInFallArea, isThrownAgainst;

    /// <summary>The best one that she can make beside her target. Null where she can make none.</summary>
    Formation? possible;

    static BattleInfoUI Info => Core.GetUI<BattleInfoUI>()!;

    static ClickFallSystem Ground => Core.GetSystem<ClickFallSystem>()!;

    static PredictivePathRenderSystem? Lines => Core.GetSystem<PredictivePathRenderSystem>();

    static Camera View => Core.GetSystem<BattleCameraSystem>()!.MainCamera;

    static Character Target => Fight.LastClickTarget!;

    /// <summary>From whom the attack goes on to the last target.</summary>
    Character Start => Fight.clickTargets is [.., var before, _] ? before : actor;

    /// <summary>The place that the player looks at is too far away, or has no room.</summary>
    public bool IsOutside { get; private set; }

    /// <inheritdoc cref="IsOutside"/>
    public bool IsTaken { get; private set; }

    bool IsTargetThrown => actor.WeaponType == WeaponType.Heavy && !Target.IsBoss;

    /// <summary>False where the edge of the arena, obstacles and others leave no place beside the target.</summary>
    public bool HasRoom { get; private set; } = true;

    /// <summary>There is another foe whom she could strike on the way.</summary>
    public bool CanGoOn { get; private set; }

    protected override IEnumerator Play()
    {
        ShowArea();
        var (touched, hasMoved) = (Input.Pointer, false);
        var isDragging = GameManager.GetInstance()!.UserConfig!.isDragControl && Input.IsDown(Key.MouseLeft);
        while (!IsCancelled && !Battle.IsLedByComputer)
        {
            if (!isDragging && Input.WasPressed(Key.MouseLeft) && Hits.First(Input.Pointer) is null)
            {
                if (Info.IsVisible)
                {
                    // A tap beside the information panel only closes it.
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
                (isDragging, hasMoved, touched) = (true, tapped is null && !IsDoubleTap(touched), Input.Pointer);
            }
            if (isDragging && TakeFurtherTarget()) (touched, hasMoved) = (Input.Pointer, false);
            // A mouse shows the place before it is pressed.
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

    /// <summary>Returns whether the player taps the target a second time. The camera moves after the first tap, so the target may no longer be under the finger.</summary>
    static bool IsDoubleTap(Vector2 first)
        => Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving && Vector2.Distance(first, Input.Pointer) < DoubleTapDistance;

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

    /// <summary>Outlines her targets, those whom she could take in, and her own shade where she would land.</summary>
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

    /// <summary>The places beside her target where she can land.</summary>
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

    /// <summary>Shows what would come of landing under the pointer.</summary>
    void Follow()
    {
        Core.GetSystem<ActionLineSystem>()!.ShowTargetAgain();
        IsOutside = !CheckInFallArea(View.ScreenToRay(Input.Pointer));
        IsTaken = !IsOutside && Ground.CheckOverLap(fallAreaPosition);
        var canLand = !IsOutside && !IsTaken;
        Fight.LandAt(fallAreaPosition);
        Ground.ShowMarker(fallAreaPosition, actor.ColliderRadius, canLand);
        Lines?.ChangeLineColor(canLand);
        Battle.battleOutline.SetLanding(canLand);
        PlacePhantom(actor, fallAreaPosition, Tools.GetDirectionHorizon(fallAreaPosition, Target.Position), "Stand01");
        Fight.Rules.FindTargetsOnly();
        Battle.ShowVictims([.. Fight.Rules.PreviewAttackUnderers.SelectMany(static units => units)]);
        if (IsTargetThrown) ShowThrow();
        ShowFormation(canLand ? FindFormationFrom(fallAreaPosition) : null);
    }

    /// <summary>Shows with whom she would make a formation, or else from where she could make one.</summary>
    void ShowFormation(Formation? made)
    {
        var panel = Core.GetUI<FormationUI>()!;
        panel.HidePreview();
        if ((made ?? possible) is { } formation) panel.Preview(formation, actor, isMade: made is not null);
        if (made is not null) Battle.ShowJoined(made.Members.Where(unit => unit != actor));
    }

    /// <summary>A point just beyond the edge is drawn to it, if the pointer is inside or comes from there.</summary>
    bool CheckInFallArea(Ray ray)
    {
        if (!Fight.RaycastHDO(ray, out var hit, 1000)) return false;
        // A finger would cover the point that it touches, which still counts where she has no room beyond it.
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

    /// <summary>A heavy blow throws its target back, perhaps against something.</summary>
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
