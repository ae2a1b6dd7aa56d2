/*
 * Changes the running battle on a tester's request: speed, result, health, morale, damage, forced
 * reactions and what is visible. Most entries turn their text into a number, call a method that
 * first asks IsFighting for the battle, and build a message only if it returned true. The on/off
 * commands keep their state in fields that IsFighting resets when it meets a different Fight, so
 * it must run before those fields are read or flipped. SetHp and SetUnyong do the shared work for
 * both sides.
 */
using System.Collections;
using Kelto.BattleScene;

namespace Kelto.Editors;

// Commands for the current battle.
public sealed partial class GMCommand
{
    /// <summary>The battle to which the switches of this panel apply, such as <c>isShowEnemy</c>. They are reset for each new battle.</summary>
    Fight? switched;
    /// <summary>
    /// These values describe an untouched battle: interface and enemies visible, forced
    /// counterattack and interception off. IsFighting writes the same four values back, so keep
    /// both places equal.
    /// </summary>
    bool isShowBattleUI = true, isShowEnemy = true, isCounterAtk, isIntercept;

    /// <summary>
    /// A lambda's condition runs before its message is built, so Switched and OnOrOff read the
    /// state after the flip.
    /// </summary>
    Entry[] BattleTests =>
    [
        new(1, "GameSpeed", "更改遊戲速度", "【格式】GameSpeed@速度值", SetGameSpeed),
        new(1, "BattleVictory", "戰鬥勝利", "", _ => LetBattleVictory(true) ? "戰鬥勝利" : null),
        new(1, "BattleFail", "戰鬥失敗", "", _ => LetBattleVictory(false) ? "戰鬥失敗" : null),
        new(1, "SetEnemyHp", "設定敵方血量", "【格式】SetEnemyHp@血量", hp => SetAllEnemyHp(Number(hp, 1)) ? $"設定所有敵方角色血量為 {Or(hp, "1")}" : null),
        new(1, "SetSBHp", "設定我方血量", "【格式】SetSBHp@血量", hp => SetAllSBHp(Number(hp, 1)) ? $"設定所有我方角色血量為 {Or(hp, "1")}" : null),
        new(1, "SetEnemyUnyoung", "設定敵方昂揚", "【格式】SetEnemyUnyoung@昂揚值",
            value => SetAllEnemyUnyoung(Number(value, 0)) ? $"設定所有敵方角色昂揚值為 {Or(value, "0")}" : null),
        new(1, "SetSBUnyong", "設定我方昂揚", "【格式】SetSBUnyong@昂揚值",
            value => SetAllSabrelUnyong(Number(value, 0)) ? $"設定所有我方角色昂揚值為 {Or(value, "0")}" : null),
        new(1, "SetSBUnyongFull", "設定我方昂揚100", "SetSBUnyongFull", _ => SetAllSabrelUnyong(100) ? "設定所有我方角色昂揚值為 100" : null),
        new(1, "SetAttackDamage", "設定攻擊傷害", "【格式】SetAttackDamage@傷害數值(未填數值代表回復原本的)",
            damage => !SetAttackDamage(Number(damage, -1)) ? null : Number(damage, -1) < 0 ? "回復為原本攻擊傷害" : $"所有攻擊傷害固定為 {damage}"),
        new(1, "SetCounterAtk100", "開關必定反擊", "【格式】SetCounterAtk100@傷害數值(未填數值則保留原本計算)",
            damage => SetCounterAttack100(Number(damage, -1)) ? Switched(isCounterAtk, "必定反擊", damage) : null),
        new(1, "SetIntercept100", "開關必定攔截", "【格式】SetIntercept100@傷害數值(未填數值則保留原本計算)",
            damage => SetIntercept100(Number(damage, -1)) ? Switched(isIntercept, "必定攔截", damage) : null),
        new(1, "BattleUI on/off", "開關戰鬥介面", "", _ => EnableBattleUI() ? $"BattleUI {OnOrOff(isShowBattleUI)}" : null),
        new(1, "Enemy Display on/off", "開關敵方角色", "", _ => EnableEnemyDisplay() ? $"Enemy Display {OnOrOff(isShowEnemy)}" : null),
        new(1, "Prediction on/off", "開關預測線", "", _ => EnableBattlePrediction(out var isShown) ? $"Prediction {OnOrOff(isShown)}" : null),
    ];

    /// <summary>Sets the speed of the game; 1 is normal. In a battle, it stays until the next battle. Returns null for an invalid speed.</summary>
    static string? SetGameSpeed(string text)
    {
        var speed = Parser.ToFloat(text);
        // Written as a pattern that must match, because NaN fails both comparisons and is refused
        // together with 0, negative numbers and infinity. "0.5" passes, "0" and "-1" do not.
        if (speed is not (> 0 and < float.PositiveInfinity)) return null;
        // The record is changed only in a battle whose time scale is not locked. SetTimeScale
        // below runs in either case.
        if (!GameTime.IsTimeScaleLocked && BattleManager.GetInstance() is not null) GameTime.CurrentTimeScaleRecord = speed;
        GameTime.SetTimeScale(speed);
        return FormattableString.Invariant($"調整速度為:{speed}");
    }

    bool LetBattleVictory(bool isVictory)
    {
        if (!IsFighting(out var battle)) return false;
        battle.End(new GameOverBattleState(), isVictory);
        return true;
    }

    /// <summary>
    /// SetHp returns true, so the result only tells whether a battle is running. Without one,
    /// &amp;&amp; stops before battle is used.
    /// </summary>
    bool SetAllEnemyHp(int hp) => IsFighting(out var battle) && SetHp(battle, battle.Fight.Characters.EnemyAliveList, hp);

    bool SetAllSBHp(int hp) => IsFighting(out var battle) && SetHp(battle, battle.Fight.Characters.SabrelAliveList, hp);

    bool SetAllEnemyUnyoung(int value)
    {
        if (!IsFighting(out var battle)) return false;
        SetUnyong(battle, battle.Fight.Characters.EnemyAliveList, value);
        return true;
    }

    /// <summary>Sets the morale of the player's team. In a match against another player, the server does this, and only in the player's own turn.</summary>
    bool SetAllSabrelUnyong(int value)
    {
        if (!IsFighting(out var battle)) return false;
        var actor = battle.Fight.nowActionCharacter;
        // There are three cases. Without a PVPSystem the values are set here at once. In a match
        // with a Sabrel unit acting, only a request goes out through CheckGMCommand. In a match at
        // any other moment the method returns false and nothing is changed.
        if (Core.GetSystem<PVPSystem>() is not { } match) SetUnyong(battle, battle.Fight.Characters.SabrelAliveList, value);
        else if (actor is { Faction: Faction.Sabrel }) match.CheckGMCommand(PVPGMCommand.SetUnyong, value);
        else return false;
        // Opens the action display again for the acting unit, after the values are set or the
        // request is sent. Between turns there may be no such unit.
        if (actor is not null) Core.GetUI<ActionLineUI>()!.OpenNowActionUI(actor);
        return true;
    }

    bool SetAttackDamage(int damage)
    {
        if (!IsFighting(out var battle)) return false;
        var overrides = battle.Fight.Overrides;
        // An empty argument arrives as -1, so "SetAttackDamage@" releases the overrides while
        // "SetAttackDamage@0" fixes the damage at 0. The two switches are cleared with the
        // release, so that the next SetCounterAtk100 or SetIntercept100 turns its effect on
        // instead of reverting it.
        if (damage < 0)
        {
            overrides.Release();
            isCounterAtk = isIntercept = false;
            return true;
        }
        overrides.EnableAlwaysApply(true);
        overrides.GMDamage(damage, false);
        return true;
    }

    bool SetCounterAttack100(int damage)
    {
        if (!IsFighting(out var battle)) return false;
        // The flag flips first and the new state picks the call. From a fresh battle,
        // "SetCounterAtk100@50" calls GMCounter with 50, and the same command again calls
        // GMCounter_Revert, where the damage is ignored. Without a number, -1 is passed on.
        isCounterAtk = !isCounterAtk;
        if (isCounterAtk) battle.Fight.Overrides.GMCounter(true, damage, false);
        else battle.Fight.Overrides.GMCounter_Revert();
        return true;
    }

    bool SetIntercept100(int damage)
    {
        if (!IsFighting(out var battle)) return false;
        // Works like the counterattack switch but has its own flag, so both can be on together.
        isIntercept = !isIntercept;
        if (isIntercept) battle.Fight.Overrides.GMIntercept(true, damage, false);
        else battle.Fight.Overrides.GMIntercept_Revert();
        return true;
    }

    bool EnableBattleUI()
    {
        if (!IsFighting(out var battle)) return false;
        isShowBattleUI = !isShowBattleUI;
        var panels = battle.uiCanvasControl!.GetOrAdd<Group>();
        panels.Alpha = isShowBattleUI ? 1 : 0;
        // Each hiding starts another routine, also if the panels were shown in between. They may
        // wait side by side, as each one only sets the alpha to 1 at the end.
        if (!isShowBattleUI) battle.StartRoutine(ShowTheEnd());
        return true;

        // Shows the battle's screens again at the end of the battle, even if the tester has hidden them. The player needs the last page to leave the battle.
        IEnumerator ShowTheEnd()
        {
            yield return Wait.Until(() => battle.currentState is GameOverBattleState);
            panels.Alpha = 1;
        }
    }

    bool EnableEnemyDisplay()
    {
        if (!IsFighting(out var battle)) return false;
        isShowEnemy = !isShowEnemy;
        // Goes through living enemies only. Body and face are separate objects and must be
        // switched together, and a unit without a model is skipped.
        foreach (var foe in battle.Fight.Characters.EnemyAliveList)
        {
            foe.model?.BodyTransform.OrNull()?.Object.ActiveSelf = isShowEnemy;
            foe.model?.FaceTransform.OrNull()?.Object.ActiveSelf = isShowEnemy;
        }
        return true;
    }

    bool EnableBattlePrediction(out bool isShown)
    {
        isShown = false;
        if (!IsFighting(out _) || Core.GetSystem<PredictivePathRenderSystem>() is not { } lines) return false;
        // The state lives in the render system and not in a field here, so IsFighting has nothing
        // to reset for it. The new value is also copied to isShown for the caller's message.
        isShown = lines.IsShown = !lines.IsShown;
        // Switching off also removes the predictive lines already drawn, and the arrow below
        // follows the same state.
        if (!isShown) lines.DisableAllPredictiveLines();
        Core.GetSystem<ActionLineSystem>()!.EnableArrow(isShown);
        return true;
    }

    /// <summary>
    /// Sets the health of all units of one side. Units with no health left are defeated at once. If the battle is over or the current unit is defeated, the
    /// turn ends.
    /// </summary>
    static bool SetHp(BattleManager battle, List<Character> side, int hp)
    {
        var rules = battle.Fight.Rules;
        // A fresh list is put into currentDeadCharacters for the nested run, so the units that
        // fall through this command are collected apart and can be handled below.
        var fallen = rules.RunNested(() =>
        {
            List<Character> fallen = rules.currentDeadCharacters = [];
            // AddHp takes a difference, not a target: for hp 1, a unit at 250 gets -249 and a unit
            // at 1 gets 0. The loop runs over a copy because the side's list may change when a
            // unit falls.
            foreach (var unit in side.ToArray()) unit.AddHp(hp - unit.GetHp(), rules.OnAnyCharacterHpChanged);
            return fallen;
        });
        battle.RunDeadActing(fallen);
        battle.ExecuteHpFillAmountUpdate();
        // The turn ends only if someone fell, the battle is in one of these three states, and
        // either the battle is decided or the acting unit is dead. If another unit falls and the
        // battle goes on, the turn continues.
        if (fallen.Count > 0 && battle.currentState is ClickEnemyBattleState or ClickFallAreaBattleState or ClickUltimataSkillState
            && (battle.Fight.IsGameOver || battle.Fight.nowActionCharacter is { IsDead: true })) battle.RoundOver();
        return true;
    }

    static void SetUnyong(BattleManager battle, List<Character> side, int value)
    {
        // Here too a copy is walked, so a callback may change the list. The bars and state effects
        // are refreshed once, after the last unit.
        foreach (var unit in side.ToArray()) unit.SetUnyoungValue(value, battle.Fight.Rules.OnUnyoungSet);
        battle.ExecuteHpFillAmountUpdate();
        battle.UpdateAllCharacterStatesEffect();
    }

    /// <summary>Returns true if a battle is running: all units are loaded and the battle is not over.</summary>
    bool IsFighting(out BattleManager battle)
    {
        // The instance may be null despite the "!". The pattern below refuses null, so callers may
        // use battle only after a true result.
        battle = BattleManager.GetInstance()!;
        if (battle is not { IsInitDone: true, currentState: not GameOverBattleState }) return false;
        // Comparing the Fight detects a new battle on the first command given in it. Without this,
        // a switch left on in the last battle would be turned off by its first press in the new
        // one.
        if (switched != battle.Fight) (switched, isShowBattleUI, isShowEnemy, isCounterAtk, isIntercept) = (battle.Fight, true, true, false, false);
        return true;
    }

    /// <summary>
    /// With true, "必定反擊" and "50" the result is "開起必定反擊，傷害設為 50". When switching off, the damage is
    /// left out because it was not used.
    /// </summary>
    static string Switched(bool isOn, string what, string damage) => (isOn ? "開起" : "關閉") + what + (isOn && damage != "" ? $"，傷害設為 {damage}" : "");

    static string OnOrOff(bool isOn) => isOn ? "ON" : "OFF";

    static string Or(string text, string otherwise) => text == "" ? otherwise : text;

    /// <summary>
    /// Only empty text gives the fallback. Callers choose it to fit: 1 for health, 0 for morale,
    /// and -1 where it has to mean that no damage was given.
    /// </summary>
    static int Number(string text, int otherwise) => text == "" ? otherwise : Parser.ToInt(text);
}
