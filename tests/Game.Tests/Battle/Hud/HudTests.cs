/*
 * Checks what the battle display tells the player: turn order, health bars, damage forecasts,
 * skill names, cheers, boss bar and status effects. Most tests play a battle in the game client,
 * where they wait for a state before they compare the display with the fight. The tests of damage,
 * forecast and portrait do without the client and build a SmallFight, whose results are available
 * at once. Helpers such as Manager, BeginTurn, Tap and Point come from BattleField through the
 * static using.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class HudTests
{
    static ActionLineSystem Line => Core.GetSystem<ActionLineSystem>()!;

    [Fact]
    public void PanelsShowTurnOrderTargetAndDamage() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (fight, actor) = (Manager.Fight, Manager.Fight.nowActionCharacter!);
        var bar = Core.GetUI<ActionLineUI>()!;
        Assert.Equal(actor, bar.NowActionUI.NowCharacter);
        Assert.True(Scenes.FindObject("FunctionUI/NowPointer")!.ActiveInHierarchy);
        // The first unit in the order is acting and is skipped, so waiting[0] is the next unit. A
        // larger X means an earlier turn.
        var waiting = fight.Characters.OrderingList.Skip(1).Select(static unit => unit.Appearance.actionSquare!.Transform.LocalPosition.X).ToList();
        // All squares have the same distance. Only the square of the next unit has more space.
        var steps = waiting.Skip(1).Zip(waiting.Skip(2), static (one, next) => MathF.Round(one - next));
        // The steps leave out the gap between waiting[0] and waiting[1]. For example, positions
        // 500, 380, 300 and 220 give the steps 80 and 80, which is one distinct positive value.
        // Rounding hides small float differences.
        Assert.True(waiting[0] > waiting[1] && Assert.Single(steps.Distinct()) > 0);

        var enemy = fight.Characters.EnemyAliveList[0];
        var fill = enemy.Appearance.hpObject!.hpImage;
        Tap(enemy);
        await game.Until(static () => CanSelectLanding);
        Assert.Equal(enemy, bar.TargetActionUI.NowCharacter);
        Assert.True(bar.TargetActionUI.Object.ActiveSelf);
        // A forecast can end in "+" if the damage may be higher, so the sign is removed before
        // parsing: "150+" becomes 150.
        Assert.True(int.Parse(bar.TargetActionUI.forecast.Value.TrimEnd('+')) > 0);
        Assert.Equal(bar.TargetActionUI.forecast.Value, enemy.Appearance.hpObject!.forecast.Value);

        // The player looks at another unit in the turn order, and returns to the battlefield.
        var (forecast, other) = (bar.TargetActionUI.forecast.Value, fight.Characters.EnemyAliveList[1]);
        other.Appearance.actionSquare!.button.Clicked!();
        // No attack is planned on the other unit, so its forecast is "0", although the chosen
        // target of the fight is still the first enemy.
        Assert.Equal((other, "0"), (bar.TargetActionUI.NowCharacter, bar.TargetActionUI.forecast.Value));
        var landing = FindLandingPixel();
        // Moves the pointer over the battlefield without pressing. That alone must bring back the
        // chosen target and its forecast.
        Point(landing + Vector3.UnitX * 40, isHeld: false);
        await game.Frames(2);
        Assert.Equal((enemy, forecast), (bar.TargetActionUI.NowCharacter, bar.TargetActionUI.forecast.Value));
        TapLandingPosition();
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.False(bar.TargetActionUI.Object.ActiveSelf);
        // The game logic has already applied the damage, but the health bar must not change before the player sees the hit.
        Assert.True(enemy.HpProportion < 1);
        // The bar is still exactly full here, while HpProportion is already below 1. It catches up
        // later, at the hit.
        Assert.Equal(1, fill.FillAmount);
        // During the attack, only the target keeps its health bar.
        await game.Until(() => !actor.Appearance.hpObject!.Object.ActiveSelf);
        Assert.True(enemy.Appearance.hpObject!.Object.ActiveSelf);
        // The turn order moves below the edge of the screen, so that it does not cover the units.
        var panels = Scenes.FindObject("ActionLineUI")!.Rect;
        await game.Until(() => panels.AnchoredPosition.Y < -300);
        // The bar of a defeated enemy need not reach the final value, so death also ends the wait.
        await game.Until(() => enemy.IsDead || fill.FillAmount == enemy.HpProportion);
        // The next turn can belong to the player or to the computer, or a new round can begin, so
        // each of these states counts as the end of the attack.
        await game.Until(() => Manager.currentState is RoundStartComputeOverState or ClickEnemyBattleState or AIState);
        Assert.Equal(fight.nowActionCharacter, bar.NowActionUI.NowCharacter);
        await game.Until(() => actor.Appearance.hpObject!.Object.ActiveSelf && panels.AnchoredPosition == Vector2.Zero);
    });

    [Fact]
    public void SkillNameIsAboveUnitOrAtPortraitIfOffScreen() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (line, actor, cameraPose) = (Core.GetUI<ActionLineUI>()!, Manager.Fight.nowActionCharacter!, Core.GetSystem<BattleCameraSystem>()!.Pose);
        line.OpenWeaponSkillTalk("看劍!", 60);
        var bubble = line.NowActionUI.Object.Child("WeaponSkillTalk")!.Rect;
        // The parent of the bubble stands at the portrait, which serves as the reference point for
        // both positions of the bubble.
        var portrait = bubble.Parent!.Position;
        await game.Frames(2);
        var overHead = bubble.Position;
        Assert.True(overHead.X < portrait.X && overHead.Y > portrait.Y);
        // Mirrors the unit at the camera, so that it is as far behind the camera as it was in
        // front. On one axis, a camera at 10 and a unit at 4 give 10 + (10 - 4) = 16.
        actor.model!.Transform.Position = cameraPose.Position + (cameraPose.Position - actor.Position);
        await game.Frames(2);
        // The bubble need not sit exactly on the portrait, but it must be at most half as far from
        // it as when it was above the unit.
        Assert.InRange(Vector3.Distance(bubble.Position, portrait), 0, Vector3.Distance(overHead, portrait) / 2);
    });

    [Fact]
    public void OnlyOneUnusedCheerCanBeSelected() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var cheers = Scenes.Find<CheerUpButtons>(withInactive: true)!;
        cheers.InitCheerUpSkill([2, 1], [false, false]);
        await game.Tap("CheerUpSkill0/Button");
        await game.Tap("CheerUpSkill1/Button");
        // Selecting the second cheer releases the first, which becomes usable again because it has
        // not been spent.
        Assert.Equal([CheerUpBtnState.CanUse, CheerUpBtnState.Using], cheers.calls.Select(static call => call.State));
        Assert.Equal(1, cheers.NowUsingCheerUpSkillIndex);
        Core.GetUI<FunctionUI>()!.SetCheerUpBtn(1, CheerUpBtnState.Done);
        await game.Tap("CheerUpSkill1/Button");
        // A cheer that is done ignores taps and keeps its state.
        Assert.Equal(CheerUpBtnState.Done, cheers.calls[1].State);
        await game.Tap("CheerUpSkill0/Button");
        await game.Tap("CheerUpSkill0/Button");
        // The first tap selects the cheer and the second one takes the selection back.
        Assert.Equal(CheerUpBtnState.CanUse, cheers.calls[0].State);
    });

    [Fact]
    public void DraggingSquareUpStartsUltimate() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var fight = Manager.Fight;
        var waiting = fight.nowActionCharacter!;
        var unit = fight.Characters.SabrelAliveList.First(unit => unit != waiting && unit.UltimateSkill is not null);
        unit.SetUnyoungValue(100);
        var square = unit.Appearance.actionSquare!;
        // Set the waiting times so that both enemies act before the unit if it must wait for the rest of this turn and for the next one, but after it if it
        // only waits for one turn.
        unit.Attr.CurrentWeight = 60;
        // With a Weight of 100, the enemies wait 130. The unit at 60 would act before them, but
        // after a further full turn it would wait 160 and act after them.
        foreach (var enemy in fight.Characters.EnemyAliveList) enemy.Attr.CurrentWeight = unit.Attr.Weight + 30;

        await Pull(square, 120);
        // A pull of 120 is too short to start the ultimate and one of 200 is enough, so the limit
        // lies between them.
        await LetGo();
        Assert.Equal(waiting, fight.nowActionCharacter);
        // Pull measures from the present position of the square, so the square must be back in its
        // place before the second attempt.
        await game.Until(() => square.Transform.LocalPosition.Y == 0);
        await Pull(square, 200);
        await LetGo();
        Assert.Equal(unit, fight.nowActionCharacter);
        // The interrupted unit does not lose its turn: it comes directly after the ultimate.
        Assert.Equal(waiting, fight.Characters.OrderingList[1]);
        Assert.True(unit.IsUseUlt);
        // The fight has already changed, but the squares are still moving. Their positions can be
        // compared only when the line is at rest.
        await game.Until(() => Core.GetUI<ActionLineUI>()!.NowActionUI.NowCharacter == unit && Manager.currentState is ClickEnemyBattleState && !Line.IsMoving);
        var nextX = Scenes.Find<ActionLineUIObject>()!.InsertIcon.Transform.LocalPosition.X;
        // A smaller X means a later turn, so both enemies must stand behind the place where the
        // unit would be inserted. This would fail if the ultimate used up the rest of the unit's
        // waiting time.
        Assert.All(fight.Characters.EnemyAliveList, enemy => Assert.True(enemy.Appearance.actionSquare!.Transform.LocalPosition.X < nextX));

        // If a unit is defeated while the player drags its square, the drag ends.
        waiting.SetUnyoungValue(100);
        await Pull(waiting.Appearance.actionSquare!, 120);
        Assert.NotNull(Scenes.FindObject("Tips/Pull"));
        // Reports the death while the mouse button is still down, so the tip has to vanish before
        // LetGo releases it.
        Line.OnCharacterDeath(waiting);
        await game.Until(static () => Scenes.FindObject("Tips/Pull") is null);
        await LetGo();

        // Presses the square and raises the pointer in five steps; a height of 120 gives 0, 30,
        // 60, 90 and 120. The scale of the canvas converts these heights to screen pixels. The
        // button stays down at the end, so the caller must call LetGo.
        async Task Pull(ActionSquare pulled, float height)
        {
            var (start, canvas) = (pulled.GetActionSquareScreenPosition(), Canvas.Above(pulled.Transform)!);
            InputFeed.MovePointer(start);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await game.Frames(2);
            for (var y = 0f; y <= height; y += height / 4)
            {
                InputFeed.MovePointer(start + new Vector2(0, y * canvas.Scale));
                await game.Frames(2);
            }
        }

        async Task LetGo()
        {
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await game.Frames(3);
        }
    });

    [Fact]
    public void UnitThatFearsAllEnemiesCanSkipItsUltimate() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The pattern also fails if there is no acting unit or it has no ultimate, so the wait
        // goes on instead of throwing. It ends at a turn of the player whose ultimate is aimed at
        // enemies.
        await game.Until(static () => Manager is { currentState: ClickEnemyBattleState, IsComputerTurn: false, Fight.nowActionCharacter.UltimateSkill.UltTargetFaction: FactionLimitation.Enemy });
        var actor = Manager.Fight.nowActionCharacter!;
        foreach (var enemy in Manager.Fight.Characters.EnemyAliveList)
        {
            var fear = SmallFight.CreateStatusEffect(UtilityCommand.FEAR, 3);
            // Gives each fear its own ID, because the unit gets one such effect for each enemy and
            // they would otherwise have the same ID.
            fear.ID += enemy.BattleID;
            SmallFight.AddEffect(actor, fear, enemy);
        }
        actor.SetUnyoungValue(100);
        Line.OnActivatingUltimateSKill();
        // With every enemy feared, the ultimate has no possible target. The tip says so, and
        // standing by must still end the turn.
        await game.Until(static () => Scenes.FindObject("Tips/Nobody") is not null);
        await game.Tap("BottomButtonGroup/StandBy");
        await game.Until(() => Manager.Fight.nowActionCharacter is { } next && next != actor);
    });

    [Fact]
    public void MissingLandingPositionIsExplainedAndTurnCanBeSkipped() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1, 3);
        await game.Until(static () => CanSelectTarget && !Line.IsMoving);
        var (actor, enemy) = (Manager.Fight.nowActionCharacter!, Manager.Fight.Characters.EnemyAliveList[0]);
        // With this radius, there is no room for a landing position.
        Manager.Fight.Radius = 0;
        // The test enters the landing state by itself, so it has to set the target and the radius
        // beforehand.
        Manager.AddToClickTargets(enemy);
        Manager.ChangeState(new ClickFallAreaBattleState());
        await game.Until(static () => Scenes.FindObject("Tips/NoRoom") is not null);
        Assert.NotNull(Scenes.FindObject("Line/PredictiveLine"));
        await game.Tap("BottomButtonGroup/StandBy");
        await game.Until(() => Manager.Fight.nowActionCharacter is { } next && next != actor);
        // The line to the target was visible even without a landing position, and skipping the
        // turn must remove it.
        Assert.Null(Scenes.FindObject("Line/PredictiveLine"));
    });

    [Fact]
    public void BossOfLaterWaveHasHealthBarBeforeItsTurn() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, [1161, 1162], level: 40, 1, 2, 3);
        Assert.Null(Scenes.FindObject("BossUI"));
        // The computer plays the first wave. Automatic battle is turned off again when the next
        // wave starts, so that the battle stops at the player's selection.
        Manager.ToggleAutoBattle();
        await game.Until(static () => Manager.currentState is BattleStartWaveState);
        Manager.ToggleAutoBattle();
        await game.Until(static () => CanSelectTarget);
        Assert.Equal(Manager.Fight.Characters.Boss_Initial!.Name, Scenes.Find<BossUIObject>()!.nameText.Value);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ComputerAnnouncesUltimateOnlyIfItUsesIt(bool mayUse) => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var actor = Manager.Fight.nowActionCharacter!;
        actor.SetUnyoungValue(100);
        Core.GetSystem<AISystem>()!.SetAutoUlt(mayUse);
        Manager.ToggleAutoBattle();
        // No frame passes after the toggle, so the computer decides and announces within that
        // call. The permission for ultimates must therefore be set before it.
        Assert.Equal(mayUse ? actor.UltimateSkill!.Name : null, game.Text("NowCharacter/WeaponSkillTalk"));
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.Equal(mayUse, actor.IsUseUlt);
    });

    [Fact]
    public void ButtonsChangeSpeedAndStartAutomaticBattle() => GameClient.Play(async game =>
    {
        // Starts from a known speed, because the expected sequence below begins with the step from
        // 1 to 2. Without a configuration, the assignment does nothing.
        GameManager.GetInstance()?.UserConfig?.battleSpeed = 1;
        await BeginTurn(game);
        // Four taps go from 1 to 2, 3, back to 1 and then to 2, which covers the return from the
        // highest speed. The last value is the one expected in the configuration.
        foreach (var speed in (float[])[2, 3, 1, 2])
        {
            await game.Tap("TopLeftButtonGroup/Speed");
            await game.Until(() => Clock.Scale == speed && game.Text("TopLeftButtonGroup/Speed/Text") == $"x{speed}");
        }
        Assert.Equal(2, GameManager.GetInstance()!.UserConfig!.battleSpeed);
        var (actor, morale) = (Manager.Fight.nowActionCharacter!, Manager.Fight.nowActionCharacter!.GetUnyoungValue());
        await game.Tap("BottomButtonGroup/StandBy");
        await game.Until(() => Manager.Fight.nowActionCharacter != actor);
        Assert.True(actor.GetUnyoungValue() > morale);
        await game.Tap("TopLeftButtonGroup/Auto");
        await game.Until(() => Manager.Fight.nowActionCharacter is { Faction: Faction.Sabrel } && Manager.currentState is CharacterActingState);
        Assert.Null(Scenes.FindObject("FunctionUI/TargetPointer"));
        Assert.False(Core.GetUI<FunctionUI>()!.IsStandbyButtonActive());

        // Keep one strong enemy. Otherwise, the battle would end, and there would be no next turn.
        foreach (var enemy in Manager.Fight.Characters.EnemyAliveList.Skip(1)) enemy.InitHp(1);
        // Unlike EnemyAliveList, this collection still contains defeated enemies, which the last
        // check needs.
        var enemies = Manager.Fight.Characters.EnemyDictionary.Values;
        await game.Until(() => enemies.Any(static enemy => enemy.IsDead) && Manager.currentState is AIState && !Line.IsMoving);
        // Compares both ways: a defeated enemy must have lost its square, and a living one must
        // still have it.
        Assert.All(enemies, static enemy => Assert.Equal(enemy.IsDead, !enemy.Appearance.actionSquare.Exists()));
    });

    /// <summary>
    /// In the traditional cycle of the five elements, Metal overcomes Wood, Fire overcomes Metal,
    /// and neither Metal nor Water overcomes the other. The cases thus cover both directions and a
    /// pair without such a relation.
    /// </summary>
    [Theory]
    [InlineData("Metal", "Wood")]
    [InlineData("Metal", "Fire")]
    [InlineData("Metal", "Water")]
    public void HitCausesPredictedDamage(string own, string other)
    {
        var battle = new SmallFight();
        var (unit, enemy) = (battle.AddCompanion(change: row => row.fiveElements = own), battle.AddEnemy(change: row => row.fiveElements = other));
        var expectedDamage = battle.Fight.Strategy.PredictDamage(unit, enemy, unit.NormalAttack!, ActiveSkillType.NormalAttack);
        // Confirms the starting health on which the subtraction below relies.
        Assert.Equal(1000, enemy.GetHp());
        battle.Attack(unit, enemy);
        Assert.Equal(1000 - expectedDamage, enemy.GetHp());
    }

    /// <summary>Attacks a boss first: some ultimates are stronger against a boss, but this must not change the next attack on another enemy.</summary>
    [Fact]
    public void EveryUltimateCausesPredictedDamage()
    {
        using var world = new World();
        GameContent.Open();
        // The tables must be loaded before the loop, which reads the companions from them and
        // creates characters with their skills.
        world.Run(() => Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), ActiveSkillPreset.Instance.InitializeAsync(), PassiveSkillPreset.Instance.InitializeAsync(),
            UtilityPreset.Instance.InitializeAsync(), ConditionPreset.Instance.InitializeAsync()));
        foreach (var row in SabrelPreset.Instance.Datas)
        {
            // Each companion gets a new battle, but the boss and the ordinary enemy share it. A
            // bonus left over from the boss would therefore show up in the second attack.
            var battle = new SmallFight();
            var unit = battle.Fight.Characters.Add(new Character(battle.Fight, new Sabrel { PresetID = row.ID, Level = 50, UltimateSkillLevel = 10 }, 0));
            unit.PassiveSkill!.RunUtility();
            // Prediction and damage can be equal only if chance plays no part, so the overrides
            // fix whether effects apply and whether hits are critical.
            battle.Fight.Overrides.EnableAlwaysApply(true);
            battle.Fight.Overrides.GMCritical(false, false);
            foreach (var rank in (string[])["Boss", "Mob"])
            {
                // The enemy turns its back to the unit. Some passive skills make attacks from behind stronger.
                var enemy = battle.AddEnemy(change: preset => (preset.enemyLevel, preset.hp) = (rank, [100000]));
                enemy.Forward = Tools.GetDirectionHorizon(unit.Position, enemy.Position);
                battle.BeginTurn(unit);
                // Set after the turn begins and before the prediction, so that the prediction and
                // the attack both concern the ultimate.
                unit.IsUseUlt = true;
                var expectedDamage = battle.Fight.Strategy.PredictAttack(unit, enemy).Damage;
                battle.Fight.AddToClickTargets(enemy);
                battle.Fight.Attack();
                // Adds up the hits of the first attack on this enemy only, so three hits of 100
                // count as 300. Damage to other units and later attacks in the round are left out.
                var damage = battle.Rules.roundAction.attackActions[0].damageActions.Where(hit => hit.underer == enemy).Sum(static hit => hit.damage);
                // Name and rank are equal on both sides and only make a failure show which case it
                // was.
                Assert.Equal((unit.Name, rank, expectedDamage), (unit.Name, rank, damage));
                battle.Fight.EndTurn();
            }
        }
    }

    /// <summary>
    /// The normal attack causes 150, and the weapon skill with a power of 150 percent causes 225.
    /// At a chance of 0 or 100 the result is certain. At 30 the forecast gives the lower value and
    /// reports that it may be more.
    /// </summary>
    [Theory]
    [InlineData(0, 150, false)]
    [InlineData(30, 150, true)]
    [InlineData(100, 225, false)]
    public void ForecastIsOnlyTheMinimumIfTheAttackCanBecomeTheWeaponSkill(int chance, int damage, bool mayBeMore)
    {
        var battle = new SmallFight();
        var (unit, enemy) = (battle.AddCompanion(), battle.AddEnemy());
        unit.WeaponSkill = SmallFight.Skill(unit, row => (row.damagePower, row.weaponSkillChance) = (150, chance));
        battle.BeginTurn(unit);
        battle.Fight.AddToClickTargets(enemy);
        Assert.Equal((damage, mayBeMore), battle.Fight.Strategy.PredictAttack(unit, enemy));
    }

    [Fact]
    public void BossBarShowsExpectedDamageAndCounterAttack() => GameClient.Play(async game =>
    {
        const int withHammer = 3;
        await StartTestBattle(game, [1512], level: 30, withHammer);
        await game.Until(static () => CanSelectTarget);
        var (bossBar, boss) = (Scenes.Find<BossUIObject>()!, Manager.Fight.Characters.Boss_Initial!);
        Assert.Equal((false, false), (bossBar.tactics.IsShown, bossBar.forecast.Object.ActiveSelf));
        Manager.AddToClickTargets(boss);
        // Checked without a frame in between, so the bar has to react within the call that adds
        // the target. The same holds for cancelling.
        Assert.Equal((true, true), (bossBar.tactics.IsShown, bossBar.forecast.Object.ActiveSelf));
        Manager.CancelRoundAction();
        Assert.Equal((false, false), (bossBar.tactics.IsShown, bossBar.forecast.Object.ActiveSelf));
        // An ultimate on another enemy can also hit the boss.
        Manager.PreviewHits([boss]);
        Assert.True(bossBar.forecast.Object.ActiveSelf);
    });

    [Fact]
    public void ManyStatusEffectsAtOnceShowFewVisualEffects() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var unit = Manager.Fight.nowActionCharacter!;
        UtilityCommand[] commands =
        [
            UtilityCommand.ATK, UtilityCommand.DEF, UtilityCommand.CRI, UtilityCommand.AGI, UtilityCommand.COUNTERATTACK, UtilityCommand.ANGER, UtilityCommand.BURNING,
            UtilityCommand.FREEZING,
        ];
        // Starts all eight effects together and keeps the task without awaiting it, because the
        // loop below has to run the frames in which they appear.
        var beginning = Task.WhenAll(commands.Select(command => unit.Appearance.States.ShowStart(new Utility(SmallFight.CreateStatusEffect(command, 2), 0))));

        var (max, effectNames) = (0, new List<string>());
        // The counter stands still until all effects have begun, and then 100 more frames follow.
        // The maximum covers the whole time, while effectNames ends up with only the names from
        // the last frame.
        for (var frame = 0; frame < 100; frame += beginning.IsCompleted ? 1 : 0)
        {
            await game.Frames(1);
            effectNames = [.. unit.Appearance.SceneObject!.GetAllBelow<ParticleSystem>().Where(static particles => particles.Object.ActiveInHierarchy).Select(static particles => particles.Object.Name)];
            max = Math.Max(max, effectNames.Count(static name => name.StartsWith("State") && name.Contains("Start")));
        }
        // At most three of the eight start effects may be visible at once. The lower limit of 1
        // makes the test fail if the name filter matches nothing.
        Assert.InRange(max, 1, 3);
        // The effects of serious status effects, such as burning, are always shown.
        Assert.Contains("StateBurn(Clone)", effectNames);
        Assert.Contains("StateFreeze(Clone)", effectNames);
    });

    [Fact]
    public void PortraitShowsCurrentSkin()
    {
        using var tables = new TableFiles();
        tables.Write("Sabrel", """[{ "ID": 1, "battle_SImage": "usual", "hp": [1, 1], "atk": [1, 1], "def": [1, 1], "agi": [1, 1], "dex": [1, 1], "cri": [1, 1], "blc": [1, 1], "unyong": [1, 1] }]""")
            .Load(SabrelPreset.Instance.InitializeAsync);
        // The skin belongs to companion 1 from the table above and has its own picture under ID
        // 12.
        tables.Write("Skin", """[{ "ID": 12, "belongsTo": 1, "battle_SImage": "for the snow" }]""").Load(SkinPreset.Instance.InitializeAsync);
        Assert.Equal(("usual", "for the snow"), (GetPicture(0), GetPicture(12)));

        // The first entry of Skin selects the outfit. With 0 the picture comes from the
        // companion's own row, and with 12 from the row of the skin.
        static string GetPicture(int outfit)
            => new Character(new SmallFight().Fight, new Sabrel { PresetID = 1, Skin = [outfit, 0] }, 0, accessories: []).SmallPicture;
    }
}
