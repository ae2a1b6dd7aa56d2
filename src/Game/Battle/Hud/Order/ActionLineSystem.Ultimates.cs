namespace Kelto.BattleScene;

// How the player changes the order by an ultimate.
public sealed partial class ActionLineSystem
{
    /// <summary>Lets whose turn it is attack with her ultimate.</summary>
    /// <param name="isAllowed">In a match the server has to be asked first.</param>
    public void OnActivatingUltimateSKill(bool isAllowed = false)
    {
        if (!isAllowed && fight.Match is { } match && m_nowActionCharacter is { } asking)
        {
            match.CheckUseUltimateSkill(asking.BattleID);
            return;
        }
        if (isActing || !fight.UseUltimate() || m_nowActionCharacter is not { } actor) return;
        AudioController.Instance?.PlaySE("ultimate").Forget();
        actor.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
        UpdateActionCharacterData();
        // Others may be its targets.
        Battle.CancelRoundAction();
    }

    /// <summary>The square follows the finger. High enough, it lets the ultimate loose.</summary>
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

    /// <summary>During an action she comes next, else at once.</summary>
    /// <inheritdoc cref="OnActivatingUltimateSKill"/>
    public void Unlock(Character unit, bool isAllowed = false)
    {
        if (!isAllowed && fight.Match is { } match)
        {
            match.CheckReserveUltimateSkill(unit.BattleID);
            return;
        }
        var hasToWait = isActing || fight.nowActionCharacter is null;
        var square = unit.Appearance.actionSquare.OrNull();
        if (square is not null) Bar.LetGo(square);
        if (!fight.StepForward(unit, hasToWait)) return;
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

    /// <summary>Lets her name her ultimate, if that is what comes.</summary>
    void CallOut(Character actor)
    {
        var isComing = actor.IsUseUlt || Battle.IsLedByComputer && Core.GetSystem<AISystem>()!.CheckUltimateSkill(actor);
        if (isComing && actor.UltimateSkill is { } skill) Bar.OpenUltimateSkillTalk(skill.Name);
    }
}
