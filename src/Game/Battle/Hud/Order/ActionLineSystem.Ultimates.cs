namespace Kelto.BattleScene;

// Ultimates that the player starts: in the unit's own turn, or before it.
public sealed partial class ActionLineSystem
{
    /// <summary>Lets the current unit attack with its ultimate.</summary>
    /// <param name="isAllowed">True if the server has already allowed it. It is asked only in a match.</param>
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

    /// <summary>Moves the square with the pointer. If the player drags it high enough, the unit uses its ultimate.</summary>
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
            Bar.Pull(unit.Appearance.actionSquare!);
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
        if (square is not null) Bar.LetGo(square);
        if (!fight.MoveToFrontForUltimate(unit, hasToWait)) return;
        AudioController.Instance?.PlaySE("ultimate").Forget();
        square?.UpdateUltSkillUI();
        Bar.Refresh(unit);
        if (hasToWait) UpdateOrder();
        else SetFirst(unit);
    }

    void SetFirst(Character unit)
    {
        var isOther = unit != m_nowActionCharacter;
        m_nowActionCharacter = unit;
        if (isOther) Bar.ImageMoveLeft(UpdateActionCharacterData);
        else UpdateActionCharacterData();
        Bar.SortActionSquares(fight.Characters.OrderingList);
        Bar.AllActionSquareMoveNext(unit);
        SetInsertIcon(unit);
        Commands.SetUltimateCheckButtonActive(false);
        Battle.CancelRoundAction();
    }

    /// <summary>Shows the name of the ultimate if the unit will use it in this turn.</summary>
    void CallOut(Character actor)
    {
        var isComing = actor.IsUseUlt || Battle.IsComputerTurn && Core.GetSystem<AISystem>()!.CheckUltimateSkill(actor);
        if (isComing && actor.UltimateSkill is { } skill) Bar.OpenUltimateSkillTalk(skill.Name);
    }
}
