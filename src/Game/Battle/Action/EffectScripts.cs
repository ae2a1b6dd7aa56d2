using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class EffectScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["effects"] = visitor => visitor.Open("Effects"),
    };

    /// <summary>Saves pictures of a status effect in a battle. There is one folder each for the moments when it starts, acts and ends.</summary>
    /// <param name="effect">ID of the status effect in the table <c>Utility</c>.</param>
    public static Func<Visitor, Task> Film(int effect) => async visitor =>
    {
        await ReadAll()["battle-target"](visitor);
        CheckRow(UtilityPreset.Instance, effect);
        var (battle, given) = (BattleManager.GetInstance()!, UtilityFactory.CreateUtility(effect, 0)!);
        var (characters, rules) = (battle.Fight.Characters, battle.Fight.Rules);
        var unit = given.State == UtilityState.Negative ? characters.EnemyAliveList[0] : characters.SabrelAliveList[0];
        Kelto.Core.GetSystem<BattleCameraSystem>()!.SetFollowedCharacter(unit, 0);
        await MainThread.Delay(0.6);
        await Show("comes", () => given.Cast(unit, false));
        await Show("acts", () => unit.FindBuff(held => held.ID == effect)?.Active(unit, false));
        await Show("goes", () => unit.RemoveBuff(held => held.ID == effect, isRemoveAll: true));

        async Task Show(string moment, Action trigger)
        {
            var seen = rules.currentUtilityActings = [];
            trigger();
            battle.RunUtilityActing(seen);
            await AttackScripts.Record(visitor, $"state-{effect}-{moment}", 3, 1.6f, static () => true);
        }
    };
}
