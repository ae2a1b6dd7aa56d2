namespace Kelto.BattleScene;

// This part of the class starts the ultimates that the player selects. A unit can use its ultimate in its own turn, or move to the front of the turn order for
// it.
public sealed partial class ActionLineSystem
{
    /// <summary>Lets the current unit attack with its ultimate.</summary>
    /// <param name="isAllowed">
    /// Only used in a match against another player: false to ask the server for permission first, true after the server has given it.
    /// </param>
    public void OnActivatingUltimateSKill(bool isAllowed = false)
    {
        if (!isAllowed && fight.MatchServer is { } match && m_nowActionCharacter is { } asking)
        {
            match.CheckUseUltimateSkill(asking.BattleID);
            return;
        }
        if (isActing || !fight.UseUltimate() || m_nowActionCharacter is not { } actor) return;
        AudioController.Instance?.PlaySE("ultimate").Forget();
        actor.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
        UpdateActionCharacterData();
        // Let the player select a target again, because the ultimate can have other targets than the normal attack.
        Battle.CancelRoundAction();
    }

    /// <summary>
    /// While the player drags a unit's square in the turn order, moves the square up with the pointer. If the player drags it high enough, the unit uses its
    /// ultimate.
    /// </summary>
    public void OnDragingToUseUltimateSkill(Character unit)
    {
        if (Battle.SBAI || IsMoving || unit.Faction != Faction.Sabrel || !fight.CanUseUltimate(unit) || unit.Appearance.actionSquare.OrNull()?.Transform is not RectTransform square)
            return;
        var line = (RectTransform)square.Parent!;
        if (line.ScreenToLocal(Input.Pointer, Canvas.Above(line)?.ViewCamera) is not { Y: > 0 } point) return;
        if (point.Y > ActionLineUIObject.ACTIONLINE_MOVE_HEIGHT) Unlock(unit);
        else
        {
            square.LocalPosition = square.LocalPosition with { Y = point.Y };
            TurnOrder.StartDrag(unit.Appearance.actionSquare!);
        }
    }

    /// <summary>Lets a unit use its ultimate before its own turn. The unit gets the turn at once, or after the current action.</summary>
    /// <param name="isAllowed">
    /// Only used in a match against another player: false to ask the server for permission first, true after the server has given it.
    /// </param>
    public void Unlock(Character unit, bool isAllowed = false)
    {
        if (!isAllowed && fight.MatchServer is { } match)
        {
            match.CheckReserveUltimateSkill(unit.BattleID);
            return;
        }
        var hasToWait = isActing || fight.nowActionCharacter is null;
        var square = unit.Appearance.actionSquare.OrNull();
        if (square is not null) TurnOrder.EndDrag(square);
        if (!fight.MoveToFrontForUltimate(unit, hasToWait)) return;
        AudioController.Instance?.PlaySE("ultimate").Forget();
        square?.UpdateUltSkillUI();
        TurnOrder.Refresh(unit);
        if (hasToWait) UpdateOrder();
        else SetFirst(unit);
    }

    void SetFirst(Character unit)
    {
        var isOther = unit != m_nowActionCharacter;
        m_nowActionCharacter = unit;
        if (isOther) TurnOrder.ImageMoveLeft(UpdateActionCharacterData);
        else UpdateActionCharacterData();
        TurnOrder.SortActionSquares(fight.Characters.OrderingList);
        TurnOrder.AllActionSquareMoveNext(unit);
        SetInsertIcon(unit);
        Commands.SetUltimateCheckButtonActive(false);
        Battle.CancelRoundAction();
    }

    /// <summary>Shows the name of the unit's ultimate if the unit will use it in this turn.</summary>
    void AnnounceUltimate(Character actor)
    {
        var isComing = actor.IsUseUlt || Battle.IsComputerTurn && Core.GetSystem<AISystem>()!.CheckUltimateSkill(actor);
        if (isComing && actor.UltimateSkill is { } skill) TurnOrder.OpenUltimateSkillTalk(skill.Name);
    }
}
