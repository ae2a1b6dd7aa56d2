/*
 * Maps script names to functions that bring a test battle into one particular state and leave it
 * there. Most call Begin, which opens the battle through Open and then waits in WaitForTurn until
 * the player can choose a target. The scripts then change the running fight directly through Fight
 * and Line, move the pointer or tap objects by path, and often end with a delay, so that
 * animations reach the wanted moment. This class stores no state of its own. Fight needs a battle
 * manager, so a script must wait for Begin or Open before it uses Fight.
 */
using System.Numerics;
using Kelto;
using Kelto.BattleScene;
using Parts = Kelto.Core;

namespace Launcher;

/// <summary>
/// Scripts that open the battle's panels by simulated taps, to take pictures of them in each state. They use a test battle, which is not reported to the
/// server.
/// </summary>
sealed class HudScripts : UiScripts
{
    const int ManyEnemies = 1331, Boss = 1512;

    /// <summary>
    /// Looked up at each use, because each script opens a battle of its own and a stored reference
    /// could belong to an earlier one.
    /// </summary>
    static Fight Fight => BattleManager.GetInstance()!.Fight;

    static ActionLineSystem Line => Parts.GetSystem<ActionLineSystem>()!;

    /// <summary>
    /// Each access builds a new dictionary. An entry does nothing until its function is called with
    /// a visitor.
    /// </summary>
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["battle-hud"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies, Boss);
            AddStatusEffects();
            // The selected enemy (index 2) and the one under the pointer (index 3) differ, so both
            // displays are visible at once. This needs at least four living enemies.
            Fight.clickTargets.Add(Fight.Characters.EnemyAliveList[2]);
            Line.OnTargetClickedEvent(Fight.clickTargets[0]);
            var (camera, shownEnemy) = (Parts.GetSystem<BattleCameraSystem>()!, Fight.Characters.EnemyAliveList[3]);
            camera.StartNextCharacterMovement();
            await MainThread.Delay(1);
            // Calculate the pixel only after the delay. The camera was set in motion before it, so
            // an earlier result could miss the enemy. The collider's centre is used so that the
            // pointer lands on the body.
            var pixel = camera.MainCamera.WorldToScreen(shownEnemy.Position + shownEnemy.ColliderCenter);
            InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
            await MainThread.Delay(1);
        },
        ["battle-hud-start"] = async visitor =>
        {
            // Uses Open instead of Begin, because the start animation would be over by the time
            // the player has the turn.
            await Open(visitor, ManyEnemies, Boss);
            await MainThread.Until(static () => Scenes.FindObject("StartUI/StartSpine") is { ActiveInHierarchy: true });
            await MainThread.Delay(0.8);
        },
        ["battle-hud-boss"] = async visitor =>
        {
            await Begin(visitor, Boss);
            var boss = Fight.Characters.Boss_Initial!;
            // A negative amount takes health away: with a maximum of 900, this removes 300 and
            // leaves 600 if the boss had full health.
            boss.AddHp(-boss.GetMaxHp() / 3);
            boss.Appearance.ExecuteHpFillAmountUpdate();
            // Skip the turns of units with throwing weapons. A boss does not counter-attack them, so its panel would not show the chance of a counter-attack.
            while (Fight.nowActionCharacter is { WeaponType: WeaponType.Throw })
            {
                // Standing by gives up the turn, and the loop then checks the next unit. It also
                // ends if there is no current unit, because null does not match the pattern.
                BattleManager.GetInstance()!.OnClickStandBy();
                await WaitForTurn();
            }
            BattleManager.GetInstance()!.AddToClickTargets(boss);
            await MainThread.Delay(0.6);
        },
        ["battle-hud-ready"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            FillMorale();
            await MainThread.Delay(1);
        },
        ["battle-hud-pull"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            FillMorale();
            await MainThread.Delay(1);
            // Needs a second living companion besides the unit whose turn it is; otherwise Find
            // returns null and the script fails.
            var start = Fight.Characters.SabrelAliveList.Find(static unit => unit != Fight.nowActionCharacter)!.Appearance.actionSquare!.GetActionSquareScreenPosition();
            InputFeed.MovePointer(start);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await MainThread.Delay(0.1);
            // The pull goes up in two steps with the button held, so that the drag has positions
            // in between. The script does not release the button, so the picture shows the pull in
            // progress.
            InputFeed.MovePointer(start + new Vector2(0, 60));
            await MainThread.Delay(0.1);
            InputFeed.MovePointer(start + new Vector2(0, 110));
            await MainThread.Delay(0.3);
        },
        ["battle-hud-ultimate"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            FillMorale();
            Line.OnActivatingUltimateSKill();
            BattleManager.GetInstance()!.AddToClickTargets(Fight.Characters.EnemyAliveList[2]);
            // Change the state last, so that it starts with the ultimate activated and a target
            // selected.
            BattleManager.GetInstance()!.ChangeState(new UltimateSkillCheckState());
            await MainThread.Delay(1);
        },
        ["battle-hud-numbers"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            var (numbers, units) = (Parts.GetUI<DamageTextUI>()!, Fight.Characters.GetAllCharacter());
            for (var i = 0; i < units.Count; i++)
            {
                // Units 4 and 5 get the counter-attack values 1 and 2; the others get 0.
                var (unit, counterType) = (units[i], (CounterAttackType)(i is 4 or 5 ? i - 3 : 0));
                // Varies the cases by index. Unit 3, for example, loses 3 * 0.12 + 0.02 = 38 % of
                // its maximum health as a critical hit, with the element value 3 % 3 - 1 = -1.
                numbers.ShowDamageText(new ProcessedData(unit, unit.GetMaxHp() * (i % 5 * 0.12f + 0.02f), playMissAnimation: i == 2, isCri: i % 4 == 3,
                    (FiveElementConflict)(i % 3 - 1), counterType, isMoveBackHit: i == 6));
                if (i == 0) numbers.ShowDamageText(new ProcessedData(unit, damage: -120));
            }
            await MainThread.Delay(0.55);
        },
        ["battle-hud-signs"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            foreach (var (i, unit) in Fight.Characters.GetAllCharacter().Index())
            {
                // The icon type cycles through 0, 1 and 2 while the number grows by ten: unit 4
                // gets type 1 and 40.
                unit.Appearance.hpObject!.SetTacticsIcon((CounterAttackType)(i % 3), i * 10);
                foreach (var effect in unit.buffList) Parts.GetUI<GetUtilityUI>()!.AddShowImage(unit, effect.UtilityDisplayData);
            }
            Parts.GetUI<GetUtilityUI>()!.ShowImageAllCharacter(0, true);
            await MainThread.Delay(0.8);
        },
        ["battle-formation"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            var (actor, enemy) = (Fight.nowActionCharacter!, Fight.Characters.EnemyAliveList[0]);
            // The current unit is filtered out before it is put in front, so that it does not
            // appear twice. With fewer than two other companions, Zip stops early and leaves the
            // remaining places empty.
            var allies = Fight.Characters.SabrelAliveList.Where(unit => unit != actor).Take(2).Prepend(actor);
            foreach (var (unit, offset) in allies.Zip<Character, Vector3>([new(-2.5f, 0, -1.6f), new(2.5f, 0, -1.6f), new(0, 0, 2.6f)]))
                unit.Position = enemy.Position + offset;
            // The units must already stand around the enemy when this state begins, because their
            // positions make up the formation.
            BattleManager.GetInstance()!.ChangeState(new FormationBattleState());
            await MainThread.Delay(1.4);
        },
        ["battle-acupoints"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            var game = Parts.GetUI<ClickPointUI>()!;
            // Not awaited, because the script itself must tap the points while the game runs.
            Routines.Start(game.Play(Fight.nowActionCharacter!, Fight.Characters.EnemyAliveList[0]));
            await MainThread.Delay(2);
            foreach (var point in Scenes.Find<AcupointGame>()!.points.Where(static point => point.Object.ActiveSelf).Take(2))
                await visitor.Tap($"Target/{point.Object.Name}/Touch");
        },
        ["battle-cheers"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            Parts.GetUI<FunctionUI>()!.InitCheerUpSkill();
            await visitor.Tap("CheerUpSkill1/Button");
        },
        ["battle-overview"] = visitor => OpenOverview(visitor, "我方"),
        ["battle-overview-ground"] = visitor => OpenOverview(visitor, "場地"),
        ["battle-info"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            await visitor.Tap("NowCharacter/Portrait/Info");
        },
        ["battle-buffs"] = async visitor =>
        {
            await Begin(visitor, ManyEnemies);
            await visitor.Tap("NowCharacter/Values/Buffs");
        },
        ["battle-menu"] = visitor => OpenMenu(visitor, "Frame/AiStrategy"),
        ["battle-control"] = visitor => OpenMenu(visitor, "Frame/Setting"),
    };

    /// <summary>Opens the overview of all units on the given tab. The script must create this panel, because battles do not have a button for it.</summary>
    static async Task OpenOverview(Visitor visitor, string tab)
    {
        await Begin(visitor, ManyEnemies);
        // The copy must exist under the name InfoUI before the panel is added, and the tab path
        // below starts with that name too.
        var canvas = BattleManager.GetInstance()!.uiCanvasControl!;
        (await Assets.Load<SceneObject>("BattleOverview.prefab"))!.Copy(canvas).Name = nameof(InfoUI);
        await Parts.AddUI<InfoUI>(canvas);
        Parts.GetUI<InfoUI>()!.Show(false);
        await visitor.Tap($"InfoUI/Frame/Tabs/{tab}");
        if (tab == "我方") await visitor.Tap("Unit(Clone)/Main");
    }

    static async Task OpenMenu(Visitor visitor, string page)
    {
        await Begin(visitor, ManyEnemies);
        await visitor.Tap("TopLeftButtonGroup/Option");
        await visitor.Tap(page);
    }

    /// <summary>Adds up to three status effects to each unit, as if several turns had passed.</summary>
    static void AddStatusEffects()
    {
        int[] states = [5111, 4211, 2111, 3211, 5211, 1111, 3111];
        foreach (var (i, unit) in Fight.Characters.AliveList.Index())
        {
            // Unit i gets i % 4 effects, starting at entry i of the list. Unit 3 gets 3211, 5211
            // and 1111; unit 6 gets 3111 and, after wrapping round, 5111.
            for (var j = 0; j < i % 4; j++) UtilityFactory.CreateUtility(UtilityPreset.Instance.DictID[states[(i + j) % states.Length]], 0).Cast(unit, false);
            unit.Appearance.hpObject!.SetBuffs();
        }
        Parts.GetUI<ActionLineUI>()!.Refresh(Fight.nowActionCharacter!);
    }

    /// <summary>
    /// Sets the value of each living companion to 100 before the bars and the action line are
    /// refreshed, so that both show the new value.
    /// </summary>
    static void FillMorale()
    {
        foreach (var unit in Fight.Characters.SabrelAliveList)
        {
            unit.SetUnyoungValue(100);
            unit.Appearance.ExecuteHpFillAmountUpdate();
        }
        Line.OnToggleSbAi();
        Parts.GetUI<ActionLineUI>()!.Refresh(Fight.nowActionCharacter!);
    }

    static async Task Begin(Visitor visitor, params int[] battlefields)
    {
        await Open(visitor, battlefields);
        await WaitForTurn();
    }

    /// <summary>Waits until the player has the turn.</summary>
    static async Task WaitForTurn()
    {
        // While there is no battle manager yet, the pattern does not match and the wait goes on.
        // The delay afterwards gives the panels time to settle.
        await MainThread.Until(static () => BattleManager.GetInstance() is { currentState: ClickEnemyBattleState, IsComputerTurn: false });
        await MainThread.Delay(1);
    }

    static Task Open(Visitor visitor, params int[] battlefields) => InBattle(visitor, battlefields, 30, 1, 4, 7, 12, 2);
}
