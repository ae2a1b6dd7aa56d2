namespace Kelto.BattleScene;

// Ultimates that the player starts, either in the unit's own turn or before it.
public sealed partial class ActionLineSystem
{
    /// <summary>Lets the current unit attack with its ultimate.</summary>
    /// <param name="isAllowed">
    /// In a match, false to ask the server for permission first, and true when the server has given it. Without effect in other battles.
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
        // Let the player select again, because the ultimate can have other targets than the normal attack.
        Battle.CancelRoundAction();
    }

    /// <summary>Moves a unit's square in the turn order with the pointer. If the player drags it high enough, the unit uses its ultimate.</summary>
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

    /// <summary>Gives the turn to a unit that uses its ultimate: at once, or after the current action.</summary>
    /// <inheritdoc cref="OnActivatingUltimateSKill"/>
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

    /// <summary>Shows the name of the ultimate if the unit will use it in this turn.</summary>
    void AnnounceUltimate(Character actor)
    {
        var isComing = actor.IsUseUlt || Battle.IsComputerTurn && Core.GetSystem<AISystem>()!.CheckUltimateSkill(actor);
        if (isComing && actor.UltimateSkill is { } skill) TurnOrder.OpenUltimateSkillTalk(skill.Name);
    }
}
