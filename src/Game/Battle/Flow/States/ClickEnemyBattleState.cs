using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player chooses whom to attack.</summary>
public sealed class ClickEnemyBattleState() : IBattleState("選擇攻擊目標")
{
    protected override IEnumerator Play()
    {
        Fight.clickTargets.Clear();
        if (Battle.IsLedByComputer) yield break;
        ShowReachable(true);
        while (!Battle.IsLedByComputer && !TryChoose()) yield return null;
    }

    public override void ExitState()
    {
        base.ExitState();
        ShowReachable(false);
    }

    static bool TryChoose()
    {
        if (!Input.WasPressed(Key.MouseLeft) || Hits.First(Input.Pointer) is not null) return false;
        foreach (var hit in Physics.CastAll(Core.GetSystem<BattleCameraSystem>()!.MainCamera.ScreenToRay(Input.Pointer)))
        {
            if (hit.Collider.Object.Get<CharacterOnClick>()?.character is not { Faction: Faction.Monster, IsDead: false } foe || !CanAttack(foe)) continue;
            Fight.AddToClickTargets(foe);
            Core.GetSystem<ActionLineSystem>()!.OnTargetClickedEvent(foe);
            return true;
        }
        return false;
    }

    /// <summary>The angry one sees only who has made her so, and the frightened one does not dare.</summary>
    static bool CanAttack(Character foe)
    {
        var (rules, actor) = (Fight.Rules, Fight.nowActionCharacter!);
        return !rules.IsAfraidOf(actor, foe) && (!actor.HasBuff(UtilityCommand.ANGER) || rules.IsAngryAt(actor, foe));
    }

    static void ShowReachable(bool isShown)
    {
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.ClickTarget);
        Battle.battleOutline.ChangeColorByFaction(FactionLimitation.Enemy);
        foreach (var foe in Fight.Characters.EnemyAliveList)
        {
            var isReachable = isShown && CanAttack(foe);
            foe.SetCharacterRangeVisible(isReachable);
            if (isReachable) Battle.battleOutline.AddTarget(foe.SceneObject, BattleOutLineType.ClickTarget);
        }
    }
}
