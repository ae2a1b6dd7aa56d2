/*
 * Plays battles in the running game client with taps, drags and waits, and checks the states,
 * units and pages that result. Each test hands its steps to GameClient.Play and opens a battle
 * through the BattleField helpers or, where settings or table rows must change between login and
 * loading, by hand. From there the usual path is to wait for a state of the battle manager, act,
 * wait for the state that follows, and then check. The manager and the input are static, so the
 * order of waiting and acting is what keeps a tap from arriving in the wrong state.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class BattleSceneTests
{
    /// <summary>
    /// Path of the button that confirms a message box. Several tests use it to answer questions and
    /// error messages.
    /// </summary>
    const string Confirm = "dialogUI/Box/Buttons/button1";

    [Fact]
    public void PlayerWinsFirstBattleByTapping() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The number of turns is not fixed, so the loop looks at the current state and reacts to
        // it until the result page appears. In states that need no input it only lets frames pass.
        while (Scenes.FindObject("EndUI/Leave") is null)
        {
            // The list pattern also covers the moment when no enemy is alive: it does not match,
            // and nothing is tapped.
            if (Manager is { currentState: ClickEnemyBattleState, Fight.Characters.EnemyAliveList: [var enemy, ..] }) Tap(enemy);
            else if (CanSelectLanding) TapLandingPosition();
            await game.Frames(3);
        }
        Assert.True(HasWon);
        Assert.True(Scenes.Find<PlaceSounds>()!.Get<AudioSource>()!.IsPlaying);
        Assert.All(Manager.Fight.Characters.SabrelAliveList, static unit => Assert.NotNull(unit.Appearance.Movement!.WeaponEffects.SwingSound));
        await Leave(game);
    });

    [Theory]
    [InlineData(false, 2.5f)]
    [InlineData(true, 1.7f)]
    public void PlayerCanSelectTargetSoonAfterBattleStart(bool isImpatient, float max) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 40, 1, 2, 3);
        var start = Clock.Time;
        // The tap is aimed at an enemy on purpose. If it were passed on to the battle after
        // skipping the opening, it would select a target, and the last check would fail.
        if (isImpatient) Tap(Manager.Fight.Characters.EnemyAliveList[0]);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        Assert.InRange(Clock.Time - start, 0, max);
        // The tap that skips the opening must not select a target.
        await game.Frames(3);
        Assert.Empty(Manager.Fight.clickTargets);
    });

    /// <param name="progress">What is loaded when the player leaves: 0 nothing, 1 the arena, 2 some effects of the units.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void BattleLoadStopsWhenPlayerReturnsToTitle(int progress) => GameClient.Play(async game =>
    {
        const string pools = "ObjectPooling";
        await MainScreen.Enter(game);
        GameManager.GetInstance()!.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        // Check in real time instead of once per frame, because the whole battle is loaded between two frames.
        while (!HasReached()) await Task.Delay(1);
        UserNetwork.Relogin();
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        // Loading steps that were still under way get 60 more frames to finish, so that anything
        // they leave behind exists by the time of the checks.
        await game.Frames(60);
        Assert.Null(Scenes.FindObject("BackgroundAssets_arena_creek"));
        Assert.Null(Scenes.FindObject(pools));
        // Inactive objects are included, because a leftover that is merely hidden would otherwise
        // go unnoticed.
        Assert.Empty(Scenes.FindAll<CylinderBattleCollider>(withInactive: true));
        Assert.Empty(Scenes.FindAll<Projector>(withInactive: true));

        // Each case looks for the first object that exists at that stage of loading: the manager
        // itself, then the camera system, then a pool root with at least two children.
        bool HasReached() => progress switch
        {
            0 => BattleManager.GetInstance() is not null,
            1 => Core.GetSystem<BattleCameraSystem>() is not null,
            _ => Scenes.FindObject(pools) is { Transform.Children.Count: > 1 },
        };
    });

    [Fact]
    public void EnemyHasNoVoiceLinesOfACompanionWithItsId() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 40, 1);
        var (ally, enemy) = (Manager.Fight.Characters.SabrelAliveList[0], Manager.Fight.Characters.EnemyAliveList[0]);
        // The test depends on this match. If the two IDs differed, a silent enemy would not show
        // that the voice lines are kept apart by side.
        Assert.Equal(ally.PresetID, enemy.PresetID);
        var talk = Core.GetSystem<BattleTalkSystem>()!;
        Assert.True(talk.PlayVoice(ally, TalkLineState.OnHurt, false));
        Assert.False(talk.PlayVoice(enemy, TalkLineState.OnHurt, false));
    });

    [Fact]
    public void AutomaticBattleWinsAllWaves() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 104, level: 40, 1, 2, 3);
        var unit = Manager.Fight.Characters.SabrelAliveList[0];
        await unit.Appearance.States.ShowStart(new Utility(SmallFight.CreateStatusEffect(UtilityCommand.POISONING, 9), 0));
        // The object is remembered now, while its effect is shown, so that the end of the test can
        // check that the very same object was switched off.
        var sign = unit.Appearance.SceneObject!.GetAllBelow<ParticleSystem>().Select(static particles => particles.Object).First(static shown => shown.Name == "StatePoison(Clone)");
        Manager.ToggleAutoBattle();
        // Enemies are collected during the whole battle, because later waves bring new ones. The
        // set counts a unit once, however often the loop sees it.
        var enemies = new HashSet<Character>();
        while (Scenes.FindObject("EndUI/Leave") is null)
        {
            enemies.UnionWith(Manager.Fight.Characters.EnemyDictionary.Values);
            await game.Frames(5);
        }
        Assert.True(HasWon);
        Assert.Equal(3, enemies.Count);
        var statistics = Core.GetSystem<BattleStatisticsSystem>()!;
        Assert.Equal(3, statistics.KillCount);
        Assert.True(statistics.CurrentRound >= 3);
        Assert.False(sign.ActiveSelf);
    });

    [Fact]
    public void UnitsStandStillWhenNextWaveBegins() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 104, level: 20, 1, 2, 3);
        await game.Until(static () => CanSelectTarget);
        var fight = Manager.Fight;
        // Setting the hit points to 0 with the callback of the rules lets the fight react as it
        // does to damage. Standing by then ends the turn, so the battle can move on to the next
        // wave without an attack.
        foreach (var enemy in fight.Characters.EnemyAliveList) enemy.SetHp(0, fight.Rules.OnAnyCharacterHpChanged);
        Manager.OnClickStandBy();
        await game.Until(static () => Manager.currentState is RoundStartComputeState);
        // The expression matches any part of the state's name, so variants of standing and resting
        // are accepted, while a running or attacking unit fails.
        Assert.All(fight.Characters.SabrelAliveList, static unit => Assert.Matches("Stand|Rest", unit.model!.Animator!.State().Name));
    });

    [Fact]
    public void MusicChangesWithTheWaveAndSamePieceGoesOn() => GameClient.Play(async game =>
    {
        var audio = AudioController.Instance!;
        // The first two waves have the same piece, the last one has that of a boss.
        await StartTestBattle(game, [1161, 1161, 1162], level: 20, 1, 2, 3);
        var first = BattlefieldPreset.Instance.DictID[1161].BackgroundMusic;
        await game.Until(() => CanSelectTarget && audio.NowBGM?.clip?.Name == first);
        var position = audio.GetBGMAudioSource().Time;
        await WinWave();
        // The same clip is still current and no other is queued. The name alone would not rule out
        // a restart, which is why the playing time is compared as well.
        Assert.Equal((first, null), (audio.NowBGM!.clip!.Name, audio.NextBGM));
        // A piece that starts again counts from zero, so a time more than 1 beyond the earlier one
        // shows that it simply went on.
        Assert.True(audio.GetBGMAudioSource().Time > position + 1);
        await WinWave();
        await game.Until(() => audio.NowBGM!.clip!.Name == "boss");

        // Defeats the current wave without fighting and returns when the next one starts its first
        // round. It needs a following wave; after the last one the awaited change would not come.
        async Task WinWave()
        {
            await game.Until(static () => CanSelectTarget);
            var (fight, data) = (Manager.Fight, GameManager.GetInstance()!.battleData);
            var wave = data.currentBattleWave;
            foreach (var enemy in fight.Characters.EnemyAliveList) enemy.SetHp(0, fight.Rules.OnAnyCharacterHpChanged);
            Manager.OnClickStandBy();
            // The state alone could belong to another round of the same wave, so the wave must
            // differ from the one remembered before the defeat.
            await game.Until(() => data.currentBattleWave != wave && Manager.currentState is RoundStartComputeState);
        }
    });

    [Fact]
    public void PermanentStatusEffectShowsNoLastingEffect() => GameClient.Play(async game =>
    {
        await Enter(game);
        var unit = Manager.Fight.Characters.SabrelAliveList[0];
        var row = SmallFight.CreateStatusEffect(UtilityCommand.ATK, 2);
        var before = CountParticles();
        // This preset copies only the command and the timing of the row and leaves the other
        // fields at their defaults. It comes first, so that the count taken before is valid for
        // both checks.
        await unit.Appearance.States.ShowStart(new Utility(new UtilityPreset { utilityCommand = row.utilityCommand, activeTiming = row.activeTiming }, 0));
        Assert.Equal(before, CountParticles());
        // The complete row does add particles. This shows that the equal count above is due to the
        // missing fields and not to a command without an effect.
        await unit.Appearance.States.ShowStart(new Utility(row, 0));
        Assert.True(CountParticles() > before);

        int CountParticles() => unit.model!.CharacterGameObject.GetAllBelow<ParticleSystem>().Count();
    });

    [Fact]
    public void LastingEffectsFadeWithTheirUnit() => GameClient.Play(async game =>
    {
        await Enter(game);
        var look = Manager.Fight.Characters.SabrelAliveList[0].Appearance;
        await look.States.ShowStart(new Utility(SmallFight.CreateStatusEffect(UtilityCommand.ATK, 2), 0));
        // Assert.All passes on an empty collection, so the two checks below would prove nothing
        // without this one.
        Assert.NotEmpty(look.States.Renderers);
        look.model!.EnabledRenderer(false);
        Assert.All(look.States.Renderers, static sign => Assert.False(sign.Enabled));
        look.model.EnabledRenderer(true);
        Assert.All(look.States.Renderers, static sign => Assert.True(sign.Enabled));
    });

    [Fact]
    public void LeftOutStatusEffectAppearsWhenAnotherOneEnds() => GameClient.Play(async game =>
    {
        await Enter(game);
        var look = Manager.Fight.Characters.SabrelAliveList[0].Appearance;
        // Three effects are started on one unit, but not all of them are shown at once. The last
        // one has to wait until an earlier one ends.
        var effects = Array.ConvertAll([UtilityCommand.ATK, UtilityCommand.DEF, UtilityCommand.AGI], static command => new Utility(SmallFight.CreateStatusEffect(command, 2), 0));
        foreach (var effect in effects) await look.States.ShowStart(effect);
        Assert.False(IsShown("StateQuick"));
        // The end of the first effect is not awaited. The test polls for the replacement instead,
        // whenever it appears during or after the end.
        look.States.End(effects[0]).Forget();
        await game.Until(() => IsShown("StateQuick"));

        // Only active objects count, so an effect that was created but is hidden is not taken for
        // a visible one. The suffix is part of the name of instantiated objects.
        bool IsShown(string name) => look.SceneObject!.GetAllBelow<ParticleSystem>().Any(particles => particles.Object.ActiveInHierarchy && particles.Object.Name == $"{name}(Clone)");
    });

    [Fact]
    public void QualitySettingSwitchesOffMovingHairAndCloth() => GameClient.Play(async game =>
    {
        // The option is changed and saved before the battle is entered, so that the units are
        // created with it.
        ConfigTools.LoadUserConfig();
        var options = ConfigTools.UserConfig!.optionSetting;
        // This option can only be changed in the user-defined quality level, which is the last one in the list.
        options.SelectQuality(ConstData.qualityDatas.Length);
        options.qualityData.physicalSimulation = false;
        ConfigTools.SaveUserConfig();
        await Enter(game);
        var springs = Manager.Fight.Characters.SabrelAliveList.SelectMany(static unit => unit.Appearance.SceneObject!.GetAllBelow<SpringBone>()).ToList();
        // DoesNotContain also passes on an empty list, so the units must be shown to have springs
        // at all.
        Assert.NotEmpty(springs);
        Assert.DoesNotContain(springs, static spring => spring.Enabled);
    });

    [Fact]
    public void UnitInSharpGrassGetsBleeding() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (unit, terrain) = (Manager.Fight.Characters.SabrelAliveList[0], Manager.Fight.Terrain);
        // The pattern skips pieces without a utility. If no piece causes bleeding, Find returns
        // null and the test stops here with an exception.
        unit.Position = terrain.AllBattleHDO.Find(static piece => piece is IHeightDifferenceObject { Utility.Command: UtilityCommand.BLEEDING })!.Transform.Position;
        // The check is called directly, so the effect does not depend on a unit moving or a turn
        // passing.
        terrain.CheckEvent();
        Assert.True(unit.HasBuff(UtilityCommand.BLEEDING));
    });

    [Fact]
    public void GivingUpCountsAsOneDefeat() => GameClient.Play(async game =>
    {
        await Enter(game);
        Manager.ToggleAutoBattle();
        // The player gives up in the middle of an action, so the rest of that action is still
        // running when the defeat is decided.
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Manager.AskToGiveUp();
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        // The interrupted action gets time to run out. Its end must not replace the defeat with a
        // victory or report a second result.
        await game.Frames(100);
        Assert.False(HasWon);
        Assert.False(Manager.IsVictory);
        await game.Tap("Defeat/Ways/Team");
        // The button on the defeat page leads to the main scene. Its menus can be asked for the
        // open page only after they are initialized, hence the order of the conditions.
        await game.Until(static () => Kelto.MainScene.MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.teamUIControl));
    });

    [Fact]
    public void GiveUpDialogClosesWhenBattleEnds() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 40, 1, 2, 3);
        Manager.ToggleAutoBattle();
        // The question stays unanswered while the automatic battle goes on behind it, so only the
        // end of the battle can close it.
        Manager.AskToGiveUp();
        // The battle is already decided here, but the last action is still being shown. In this
        // interval the option button must be gone.
        await game.Until(static () => Manager is { currentState: CharacterActingState, IsDecided: true });
        Assert.Null(Scenes.FindObject("TopLeftButtonGroup/Option"));
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.Equal((true, null), (HasWon, game.Text("dialogUI")));
    });

    [Fact]
    public void PlayerWinsIfBothSidesDieTogether() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 40, 1);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        // The timing makes the poison act when a unit's turn ends, and every living unit of both
        // sides gets it. The final count of 0 shows that its value is enough to kill them all. The
        // timing must be set before the effect is handed out.
        var poison = SmallFight.CreateStatusEffect(UtilityCommand.POISONING, 9, "100000");
        poison.activeTiming = "UnitTurnOver";
        Manager.Fight.Characters.AliveList.ForEach(unit => SmallFight.AddEffect(unit, poison));
        Manager.ToggleAutoBattle();
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.Equal((true, 0), (HasWon, Manager.Fight.Characters.AliveList.Count));
    });

    [Fact]
    public void StoryBeforeBattlePlaysAtNormalSpeed() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var root = GameManager.GetInstance()!;
        // The speed has to be set after the login and before the battle opens. StartTestBattle
        // does both in one call, so this test goes through the steps itself.
        root.UserConfig!.battleSpeed = 3;
        (root.EnterMode, root.OffLineSBPresetIDs) = (BattleEnterMode.OffLine, [1, 2, 3]);
        root.battleData.Begin(StagePreset.Instance.DictID[107]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        // The test waits for the story's page and not for the battle's first state, which comes
        // only after the story has been stopped.
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true } && Scenes.FindObject("TalkUI") is not null);
        Assert.Equal(1, Clock.Scale);
        TalkSingletonManager.Instance!.StopPlot();
        await game.Until(static () => Manager.currentState is BattleStartState);
        Assert.Equal(3, Clock.Scale);
    });

    [Fact]
    public void NormalSpeedReturnsAfterBattle() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 10, 1, 2, 3);
        UserNetwork.Relogin();
        // Simulate the end of a hit stop, which sets the speed of the battle again.
        GameTime.SetTimeScale(3);
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        // The speed was set after the player had left, so the value of 1 shows that the way to the
        // title resets it late enough.
        Assert.Equal(1, Clock.Scale);
    });

    [Fact]
    public void LostBattleReportCanBeSentAgain() => GameClient.Play(async game =>
    {
        await Enter(game);
        var server = new Uri(User.NetworkConfig.ServerURL);
        var content = new Uri(NetworkConfig.Develop_CDN_Url);
        // Only the game server is replaced by an address where no answer is expected. The content
        // address stays, so that assets can still be loaded.
        NetworkConfig.Connect(new Uri("http://127.0.0.1:1"), content);
        // A failed request that only counts an action shows no error message.
        Assert.False(await User.TutorialNetwork.TutorialQuest(TutorialQuestEnum.OpenBattleInfo));
        Assert.Null(game.Text("dialogUI"));
        Manager.GiveUp();
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("還沒有送到") == true);
        // The connection must work again before the confirmation, because that tap sends the
        // report a second time.
        NetworkConfig.Connect(server, content);
        game.TakeErrors();
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        // The stage that Enter started is no longer the current one, so the second report has
        // arrived.
        Assert.Equal(0, User.Player.NowStageID);
    });

    [Fact]
    public void TapOutsideLandingAreaKeepsTargetAndRockTopIsFree() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (fight, enemy) = (Manager.Fight, Manager.Fight.Characters.EnemyAliveList[0]);
        Tap(enemy);
        await game.Until(static () => CanSelectLanding);
        // The acting unit's own place lies outside of the landing area. Such a tap shows a tip and
        // must change neither the state nor the target.
        Tap(GetPixel(fight.nowActionCharacter!));
        await game.Until(static () => Scenes.FindObject("Tips/Outside") is not null);
        await game.Frames(3);
        Assert.Equal((true, enemy), (Manager.currentState is ClickFallAreaBattleState, fight.LastClickTarget));

        var rock = fight.Terrain.PredictivePathBattleHDO[0];
        var top = rock.Transform.Position with { Y = rock.GetHeight() };
        var ground = Core.GetSystem<ClickFallSystem>()!;
        // The same spot is tested at two heights: on top of the rock nothing overlaps, while at
        // ground level the rock itself is in the way.
        Assert.Equal((false, true), (ground.CheckOverLap(top), ground.CheckOverLap(top with { Y = 0 })));
    });

    [Fact]
    public void DaggersAttackSecondEnemyBesideFirst() => GameClient.Play(async game =>
    {
        const int withDaggers = 5;
        await StartTestBattle(game, stage: 102, level: 1, withDaggers);
        await game.Until(static () => CanSelectTarget);
        var fight = Manager.Fight;
        var (first, second) = (fight.Characters.EnemyAliveList[0], fight.Characters.EnemyAliveList[1]);
        // The second enemy is placed 2 away from the first, so that it is near enough to be
        // offered as a further target.
        second.Position = first.Position + new Vector3(0, 0, 2);
        // Chance would otherwise decide whether both hits land, and the check of the hit points at
        // the end would not be reliable.
        fight.Overrides.EnableAlwaysApply(true);
        fight.Overrides.GMMiss(false, false);
        fight.Overrides.GMCounter(false, -1, false);

        Tap(first);
        await game.Until(static () => CanSelectLanding && Scenes.FindObject("Tips/Further") is not null);
        // The battle is already waiting for a landing position, yet a tap on another enemy adds it
        // as a target as long as the tip is shown.
        Tap(second);
        await game.Until(static () => Scenes.FindObject("Tips/Further") is null);
        Assert.Equal([first, second], fight.clickTargets);
        await game.Until(static () => CanSelectLanding);
        TapLandingPosition();
        // The attack may be the last one of the round. Then the round ends instead of giving the
        // player another turn, so both states are accepted.
        await game.Until(static () => CanSelectTarget || Manager.currentState is RoundOverState);
        Assert.All([first, second], static enemy => Assert.True(enemy.GetHp() < enemy.GetMaxHp()));
    });

    [Fact]
    public void FormationPreviewAppearsAtMatchingLandingPosition() => GameClient.Play(async game =>
    {
        const string preview = "FormationUI/Prediction";
        await StartTestBattle(game, stage: 102, level: 20, 1, 2, 3);
        await game.Until(static () => CanSelectTarget);
        var (fight, enemy) = (Manager.Fight, Manager.Fight.Characters.EnemyAliveList[0]);
        // The button stays down from here until the preview has been checked. Releasing it over a
        // landing position would start the attack.
        Point(GetPixel(enemy), isHeld: true);
        await game.Until(static () => CanSelectLanding);
        var position = FindLandingPixel();
        Point(position, isHeld: true);
        await game.Frames(3);
        Assert.Null(Scenes.FindObject(preview));

        var landing = fight.nowActionCharacter!.FallPosition;
        // With d as the distance from the landing position to the enemy, the others stand 1.2 d
        // away, turned by 30 degrees to either side. They are 2 * 1.2 d * sin 30° = 1.2 d apart,
        // so the three form an equilateral triangle. Its far side is about 1.04 d away, which
        // leaves the enemy just inside.
        var across = ((enemy.Position - landing) with { Y = 0 }) * 1.2f;
        var others = fight.Characters.SabrelAliveList.Where(unit => unit != fight.nowActionCharacter);
        // A team of three leaves two others, one for each angle. Zip stops at the shorter
        // sequence.
        foreach (var (unit, turn) in others.Zip<Character, float>([30, -30]))
            unit.Position = landing + Vector3.Transform(across, Angles.AroundAxis(Vector3.UnitY, turn));
        // One pixel is enough to move the pointer, now that the others have changed their places.
        Point(position + Vector3.UnitX, isHeld: true);
        await game.Until(() => game.Text(preview) == "三才陣");
        // Move the camera so that the landing position is at the upper edge of the screen. The name of the formation must stay completely visible.
        var cameraSystem = Core.GetSystem<BattleCameraSystem>()!;
        // The acting unit has not moved yet, so its planned landing position takes the place of
        // its current one.
        var formation = Formation.Create(fight.Characters.SabrelAliveList, unit => unit == fight.nowActionCharacter ? landing : unit.Position)!;
        // The offset is turned into the camera's own axes. The landing position therefore appears
        // 5 to the right of the center and 3 above it, whichever way the camera looks.
        cameraSystem.JumpTo(cameraSystem.Pose with { Center = landing - Vector3.Transform(new Vector3(5, 3, 0), cameraSystem.Pose.Rotation) });
        Core.GetUI<FormationUI>()!.Preview(formation, fight.nowActionCharacter, isMade: true);
        var plate = Scenes.FindObject(preview)!.Rect.GetScreenArea();
        Assert.True(plate.Min is { X: >= 0, Y: >= 0 } && plate.Max.X <= Screen.Width && plate.Max.Y <= Screen.Height, $"The plate covers {plate}.");

        // The right button cancels the choice. Both the plate and the marks on the ground must
        // disappear with it.
        InputFeed.Set(Key.MouseRight, isDown: true);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        Assert.Null(Scenes.FindObject(preview));
        Assert.Null(Scenes.FindObject("FormationMark(Clone)"));
    });

    [Fact]
    public void HittingAllAcupointsImmobilizesTarget() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 1, 1);
        await game.Until(static () => CanSelectTarget);
        var (fight, enemy) = (Manager.Fight, Manager.Fight.Characters.EnemyAliveList[0]);
        fight.Acupoints.IsAvailable = true;
        enemy.SetUnyoungValue(0);
        Tap(enemy);
        await game.Until(static () => CanSelectLanding);
        await game.Frames(3);
        TapLandingPosition();
        // The points appear only after the landing and cannot be tapped at once. The comparison
        // with true covers the time in which the game does not exist yet.
        await game.Until(static () => Scenes.Find<AcupointGame>()?.points.Any(static point => point is { Object.ActiveInHierarchy: true, button.Interactable: true }) == true);
        var points = Scenes.Find<AcupointGame>()!;
        // Only as many points are tapped as the game asks for. The array fixes the selection
        // beforehand, because a tap can change which points are active while the query is still
        // running.
        foreach (var point in points.points.Where(static point => point.Object.ActiveSelf).Take(points.ClickCount).ToArray())
            await game.Tap($"Target/{point.Object.Name}/Touch");
        await game.Until(static () => Core.GetSystem<BattleStatisticsSystem>()!.AcupointCount == 1);
        Assert.Null(Scenes.FindObject("ClickPointUI"));
        // The hit may kill the enemy, and a dead one need not have the status effect.
        Assert.True(enemy.IsDead || enemy.HasBuff(UtilityCommand.IMMOBILIZATION));
        await game.Until(static () => Manager.currentState is not CharacterActingState);
    });

    [Fact]
    public void UltimateStartsOnlyAfterConfirmation() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The test taps an enemy, so it needs a unit whose ultimate skill is aimed at enemies. The
        // pattern is false while there is no acting unit.
        await game.Until(static () => Manager is { currentState: ClickEnemyBattleState, IsComputerTurn: false, Fight.nowActionCharacter.UltimateSkill.UltTargetFaction: FactionLimitation.Enemy });
        var (fight, actor) = (Manager.Fight, Manager.Fight.nowActionCharacter!);
        actor.SetUnyoungValue(100);
        Core.GetSystem<ActionLineSystem>()!.OnActivatingUltimateSKill();
        // The first pass cancels and the second one confirms. The skill is not activated again in
        // between, so cancelling must lead back to the choice of a target with the skill still
        // selected.
        foreach (var button in (string[])["UltimateCancelButton", "UltimateCheckButton"])
        {
            await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
            Tap(fight.Characters.EnemyAliveList[0]);
            await game.Until(static () => Manager.currentState is UltimateSkillCheckState);
            await game.Tap(button);
        }
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.Contains(fight.Characters.EnemyDictionary.Values, static enemy => enemy.HpProportion < 1);
    });

    /// <param name="stage">In stage 102, the enemy is in the first wave; in stage 104, in the second one.</param>
    /// <param name="lacksArena">True if the arena does not exist, false if the model of the enemy does not.</param>
    [Theory]
    [InlineData(102, true)]
    [InlineData(102, false)]
    [InlineData(104, true)]
    [InlineData(104, false)]
    public void MissingArenaOrModelLeadsBackToTitle(int stage, bool lacksArena) => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (root, row) = (GameManager.GetInstance()!, StagePreset.Instance.DictID[stage]);
        // The last battlefield of the stage is changed. In the stage with several waves, the
        // battle can therefore begin normally and fail only later.
        var wave = BattlefieldPreset.Instance.DictID[row.BattlefieldID[^1]];
        if (lacksArena) wave.prefabPath = "nowhere";
        else EnemyPreset.Instance.DictID[wave.enemyPresetID.First(static id => id != 0)].prefab = "nowhere";
        (root.EnterMode, root.OffLineSBPresetIDs, root.OffLineSBLevel) = (BattleEnterMode.OffLine, [1, 2, 3], 40);
        root.battleData.Begin(row);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        // A defect in the first wave shows the message during loading, whereas one in a later wave
        // lets the battle start. The test must go on in both cases.
        await game.Until(static () => Scenes.FindObject(Confirm) is not null || BattleManager.GetInstance() is { IsInitDone: true });
        // The later wave is reached only by winning the earlier one, which the automatic battle
        // does.
        if (BattleManager.GetInstance() is { IsInitDone: true } battle) battle.ToggleAutoBattle();
        await game.Until(static () => Scenes.FindObject(Confirm) is not null);
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        game.TakeErrors();
    });

    [Fact]
    public void DragSelectsTargetAndLandingAndCanBeCancelled() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var actor = Manager.Fight.nowActionCharacter!;
        await Drag();
        await game.Press(Key.MouseRight);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        Assert.Empty(Manager.Fight.clickTargets);
        // The left button is still held after the cancelled drag. It is released in the corner,
        // away from enemies and landing positions, before the next drag begins.
        Point(Vector3.Zero, isHeld: false);
        await game.Frames(3);

        var position = await Drag();
        Assert.True(actor.model!.phantom!.ActiveSelf);
        Point(position, isHeld: false);
        await game.Until(static () => Manager.currentState is CharacterActingState);
        // The unit must land where the area's own check allows it, not merely near the released
        // pointer.
        Assert.True(actor.FallArea!.CheckPoint(actor, Manager.Fight.LastClickTarget!, actor.FallPosition));

        // Presses on the first enemy, waits for the landing choice and moves on to a free
        // position. The button is still down on return, so the caller decides between cancelling
        // and releasing.
        async Task<Vector3> Drag()
        {
            Point(GetPixel(Manager.Fight.Characters.EnemyAliveList[0]), isHeld: true);
            await game.Until(static () => CanSelectLanding);
            var position = FindLandingPixel();
            Point(position, isHeld: true);
            await game.Frames(5);
            return position;
        }
    });

    /// <summary>The snout and the tail of an animal are visible outside of its collider.</summary>
    [Fact]
    public void TapOnVisibleBodyOutsideOfColliderSelectsTheEnemy() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (enemy, camera) = (Manager.Fight.Characters.EnemyAliveList[0], Core.GetSystem<BattleCameraSystem>()!.MainCamera);
        var (body, center) = ((SkinnedMeshRenderer)enemy.model!.BodyRenderer!, GetPixel(enemy));
        // The grid reaches 200 pixels to the left and right of the enemy's center and 100 up and
        // down, in steps of 10, which gives 41 * 21 = 861 candidates.
        var around = from x in Enumerable.Range(-20, 41) from y in Enumerable.Range(-10, 21) select new Vector2(center.X + x * 10, center.Y + y * 10);
        // The pixel must miss the user interface and the colliders of all units but hit the
        // visible mesh. If there is none, First throws and the test fails here.
        var pixel = around.First(pixel => Hits.First(pixel) is null && Manager.Fight.RaycastAllCharacter(camera, pixel).Count == 0
            && body.FindDistance(camera.ScreenToRay(pixel)) is not null);
        Tap(new Vector3(pixel, 0));
        await game.Until(static () => CanSelectLanding);
        Assert.Equal(enemy, Manager.Fight.LastClickTarget);
    });

    /// <summary>The camera moves after the first tap, so the second one may no longer touch the enemy.</summary>
    [Fact]
    public void DoubleTapOnEnemySelectsNoLandingPositionButDragDoes() => GameClient.Play(async game =>
    {
        await BeginTurn(game);
        var (enemy, cameraSystem) = (Manager.Fight.Characters.EnemyAliveList[0], Core.GetSystem<BattleCameraSystem>()!);
        // Each pair holds the share of the collider's height that is tapped and the number of
        // frames between the two taps. They vary both the place and the pace of the double tap.
        foreach (var (height, frames) in ((float, int)[])[(0.5f, 4), (0.7f, 4), (0.7f, 12), (0.8f, 8)])
        {
            // The pixel is computed once and used for both taps. A new one would follow the
            // camera, and the second tap would touch the enemy every time.
            var pixel = cameraSystem.MainCamera.WorldToScreen(enemy.Position + Vector3.UnitY * (enemy.ColliderHeight * height));
            Tap(pixel);
            await game.Frames(frames);
            Tap(pixel);
            await game.Frames(12);
            Assert.Equal((true, enemy), (Manager.currentState is ClickFallAreaBattleState, Manager.Fight.LastClickTarget));
            await game.Press(Key.MouseRight);
            // The camera must have come to rest, because the next round computes its pixel from
            // the current view.
            await game.Until(() => CanSelectTarget && !cameraSystem.IsCameraMoving);
        }

        Tap(enemy);
        await game.Until(static () => CanSelectLanding);
        var position = FindLandingPixel();
        // The enemy is already the target, and this press on it begins like the second tap above.
        // Moving away before the release is what turns it into the choice of a landing position.
        Point(GetPixel(enemy), isHeld: true);
        await game.Frames(3);
        Point(position, isHeld: true);
        await game.Frames(3);
        Point(position, isHeld: false);
        await game.Until(static () => Manager.currentState is CharacterActingState);
    });
}
