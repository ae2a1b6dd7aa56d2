/*
 * Plays ultimates in the running game and checks what the player sees: the cut-in, the damage
 * numbers, the marks on the targets, the buttons and the clean-up afterwards. Each test starts a
 * battle, waits for a state in which the player can act, and then starts an ultimate, mostly
 * through a helper that skips the turn order and the tapping. The tests wait for conditions or
 * count frames, as the display runs on over many frames after the fight has computed the result.
 * Another helper checks that the cut-in is gone once an ultimate has ended or was interrupted.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class UltimateTests
{
    /// <summary>
    /// The camera object of the cut-in. It is looked up on each use, because each test starts its
    /// own battle.
    /// </summary>
    static SceneObject Picture => Manager.Object.Child("SkillCutCamera")!;

    /// <param name="team">IDs of the companions. The three cases together contain all companions of the game.</param>
    /// <param name="enemies">IDs of the enemies. The three cases together contain the enemies 1 to 12.</param>
    [Theory]
    [InlineData(new[] { 1, 2, 3, 4, 5 }, new[] { 1, 2, 3, 4 })]
    [InlineData(new[] { 6, 7, 8, 9, 10 }, new[] { 5, 6, 7, 8 })]
    [InlineData(new[] { 11, 12 }, new[] { 9, 10, 11, 12 })]
    public void EveryUltimateAtTripleSpeedAppliesAllHitsAndShowsReadableNumbers(int[] team, int[] enemies) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, team);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var fight = Manager.Fight;
        // The models are released first, while the dictionary still lists the enemies that they
        // belong to.
        foreach (var enemy in fight.Characters.EnemyDictionary.Values) enemy.Appearance.ReleaseModel();
        fight.Characters.ReleaseEnemies();
        // The stage's own enemies are replaced by those of the test case. The summons only wait in
        // the queue until the routine below shows them.
        foreach (var enemy in enemies) fight.PendingSummons.Enqueue(() => fight.Characters.Summon(enemy, 20, 0));
        var routine = Manager.StartRoutine(Manager.ShowSummons());
        await game.Until(() => !routine.IsRunning);
        // The inner assignment sets the recorded speed as well, so both values are 3.
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 3);

        var all = fight.Characters.GetAllCharacter();
        // If a summon found no place or failed, the count would be too small and the loop below
        // would skip that unit without notice.
        Assert.Equal(team.Length + enemies.Length, all.Count);
        // Each enemy that is summoned looks at a companion.
        Assert.All(fight.Characters.EnemyAliveList, enemy => Assert.Contains(fight.Characters.SabrelAliveList,
            unit => Vector3.Dot(enemy.Forward, Tools.GetDirectionHorizon(enemy.Position, unit.Position)) > 0.99f));
        // The list also contains damage by status effects.
        var damages = new List<(Character, float)>();
        // The handler stays subscribed for all units, so the list is emptied before each ultimate.
        fight.Rules.HitShown += hit => damages.Add((hit.underer, hit.damage));
        foreach (var unit in all)
        {
            damages.Clear();
            Begin(unit);
            await game.Until(static () => Manager.currentState is CharacterActingState);
            // The fight has computed all hits by now, but none has to be on the screen yet. They
            // are copied into an array, so that later changes to the round action do not alter
            // what is expected.
            var hits = fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions)
                .Where(static hit => !hit.isFriendBuff).Select(static hit => (hit.underer!, (float)hit.damage)).ToArray();
            var isCutInShown = false;
            while (Manager.currentState is CharacterActingState)
            {
                // The point near the corner of the screen belongs to the cut-in only while the
                // cut-in covers the whole screen. One such frame is enough.
                isCutInShown |= Hits.First(Vector2.One)?.Transform.IsBelow(Picture.Transform) == true;
                await game.Frames(1);
                CheckDamageNumbers(unit);
            }
            // Units with the HorsePython weapon have no cut-in. The name stands on both sides so
            // that a failure tells which unit it was.
            Assert.Equal((unit.Name, unit.WeaponType != WeaponType.HorsePython), (unit.Name, isCutInShown));
            // Equal hits are counted rather than just looked up: a target that takes the same
            // damage three times needs three numbers. Damage that is shown but not expected is
            // ignored, unless it equals an expected hit.
            Assert.All(hits, hit => Assert.Equal(hits.Count(hit.Equals), damages.Count(hit.Equals)));
            CheckNothingIsLeft(unit);
        }
    });

    /// <param name="frames">Number of frames between the start of the ultimate and the end of the test, which closes the window.</param>
    [Theory]
    [InlineData(3)]
    [InlineData(45)]
    [InlineData(110)]
    public void WindowCanBeClosedDuringAnUltimate(int frames) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1);
        await game.Until(static () => CanSelectTarget);
        Begin(Manager.Fight.Characters.SabrelAliveList[0]);
        await game.Until(static () => Manager.currentState is CharacterActingState);
        await game.Frames(frames);
        // Makes sure that the ultimate is still running when the window closes. If it were over by
        // then, the test would prove nothing.
        Assert.IsType<CharacterActingState>(Manager.currentState);
    });

    [Fact]
    public void UltimateMarksItsTargetsBeforeItStarts() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 2, 1);
        await game.Until(static () => CanSelectTarget);
        var (fight, enemies) = (Manager.Fight, Manager.Fight.Characters.EnemyAliveList);
        // An ultimate with the range All reaches each enemy, so tapping one of them must mark them
        // all.
        var unit = fight.Characters.SabrelAliveList.First(static unit => unit.UltimateSkill!.Range == UtilityRange.All);
        unit.SetUnyoungValue(100);
        Core.GetSystem<ActionLineSystem>()!.Unlock(unit);
        // The tap goes to a place on the screen, so the camera has to stand still first. Otherwise
        // the enemy could move away from under it.
        await game.Until(() => Manager.currentState is ClickEnemyBattleState && fight.nowActionCharacter == unit && !Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving);
        Tap(enemies[0]);
        await game.Until(static () => Manager.currentState is UltimateSkillCheckState);
        Assert.All(enemies, static enemy => Assert.True(enemy.Appearance.hpObject!.lossMark.Object.ActiveSelf));
        await game.Tap("FunctionUI/UltimateCancelButton");
        Assert.All(enemies, static enemy => Assert.False(enemy.Appearance.hpObject!.lossMark.Object.ActiveSelf));
    });

    [Theory]
    [InlineData(1440)]
    [InlineData(1920)]
    [InlineData(2560)]
    public void ButtonsOfUltimateDoNotCoverItsTarget(int screenWidth) => GameClient.Play(async game =>
    {
        // With a height of 1080, the three widths stand for a narrow, a common and a very wide
        // screen. The size is set before the battle starts, so that the layout is built for it.
        Screen.Resize(screenWidth, 1080);
        await StartTestBattle(game, [1331], level: 20, 2, 1, 3, 4, 5);
        await game.Until(static () => CanSelectTarget);
        var (fight, view) = (Manager.Fight, Core.GetSystem<BattleCameraSystem>()!.MainCamera);
        var unit = fight.Characters.SabrelAliveList.First(static unit => unit.UltimateSkill!.Range == UtilityRange.All);
        unit.SetUnyoungValue(100);
        Core.GetSystem<ActionLineSystem>()!.Unlock(unit);
        foreach (var target in fight.Characters.EnemyAliveList)
        {
            // Cancelling at the end of the previous pass brings back the selection and may move
            // the camera, so each target waits for both again.
            await game.Until(() => CanSelectTarget && fight.nowActionCharacter == unit && !Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving);
            Manager.AddToClickTargets(target);
            Manager.ChangeState(new UltimateSkillCheckState());
            // Gives the camera and the buttons time to reach their final places before they are
            // measured.
            await game.Frames(40);
            var (feet, head) = (view.WorldToScreen(target.Position), view.WorldToScreen(target.Position + Vector3.UnitY * target.ColliderHeight));
            // The radius is measured along the right side of the camera, so it gives the visible
            // half width from any viewing angle.
            var radius = view.WorldToScreen(target.Position + view.Transform.Right * target.ColliderRadius).X - feet.X;
            // The body is a box around the unit on the screen. With feet at (900, 300), the head
            // at a height of 500 and a radius of 40, it reaches from 860 to 940 and from 300 to
            // 500.
            var body = new Rect(feet.X - radius, feet.Y, 2 * radius, head.Y - feet.Y);
            foreach (var button in (string[])["UltimateCheckButton", "UltimateCancelButton"])
                Assert.False(Scenes.FindObject($"FunctionUI/{button}")!.Rect.GetScreenArea().Touches(body), $"{button} covers {target.Name}.");
            Manager.CancelRoundAction();
        }
    });

    [Fact]
    public void InterruptedUltimateLeavesNothingOnTheScreen() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1, 2, 3);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var unit = Manager.Fight.Characters.SabrelAliveList[0];
        // A visible status effect is added first. The second half of the test needs its renderers
        // to check that they are hidden during the cut-in.
        await unit.Appearance.States.ShowStart(new Utility(SmallFight.CreateStatusEffect(UtilityCommand.POISONING, 9), 0));
        var renderers = unit.Appearance.States.Renderers;
        // The ultimate is stopped at four different moments. The clean-up is checked at once,
        // without a frame in between, and the next pass starts a new ultimate on the same unit.
        foreach (var frames in (int[])[5, 40, 80, 110])
        {
            Begin(unit);
            await game.Frames(frames);
            Manager.RoundOver();
            CheckNothingIsLeft(unit);
        }
        // The arena becomes bright again, and the panels return.
        await game.Until(static () => Manager.Object.GetBelow<Nightfall>() is null);
        // A panel without a group has no alpha of its own and counts as fully visible.
        Assert.All(Manager.uiCanvasControl!.Transform.Children, static panel => Assert.Equal(1, panel.Object.Get<Group>()?.Alpha ?? 1));

        Begin(unit);
        await game.Until(static () => Picture.ActiveSelf);
        // Without this check, an empty list would let both checks on the renderers pass.
        Assert.NotEmpty(renderers);
        Assert.All(renderers, static sign => Assert.False(sign.Enabled, "A status effect hides the face in the cut-in."));
        // Giving up in the middle of the cut-in must show the signs again and still lead to the
        // end screen.
        Manager.GiveUp();
        Assert.All(renderers, static sign => Assert.True(sign.Enabled));
        CheckNothingIsLeft(unit);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
    });

    [Fact]
    public void PlayerCanLogInAgainDuringAnUltimate() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        Begin(Manager.Fight.Characters.SabrelAliveList[0]);
        // The login has to happen while the cut-in is on the screen, so the test waits for the
        // picture and not just for the state.
        await game.Until(static () => Picture.ActiveSelf);
        UserNetwork.Relogin();
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
    });

    [Fact]
    public void TimelineCanReplaceTheCutIn() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var (unit, enemy) = (Manager.Fight.Characters.SabrelAliveList[0], Manager.Fight.Characters.EnemyAliveList[0]);
        // The timeline moves the enemy to another parent. Its parent and position are kept here to
        // check that both are restored.
        var (root, before, parent) = (unit.Appearance.SceneObject!.Child("Root")!, enemy.Appearance.SceneObject!.Transform.Position, enemy.Appearance.SceneObject.Parent);
        // An ultimate with its own timeline plays that instead of the cut-in. The part of the
        // track name before the space, "loc_Enemy1", is also the name of the object that carries
        // the enemy.
        unit.UltimateSkill!.UltimateSkillAnim = new Timeline
        {
            Tracks =
            [
                new HitEventTrack { Name = "loc_Enemy1 Hit Event Track",
                    Clips = [new HitEventClip { Start = 0.1f, Length = 1, template = new() { animationsName = HitEventBehaviour.AnimationsName._1_BeatenS02, effect = new SceneObject("Spark") } }] },
                new HitPointTrack { Clips = [new HitPointClip { Length = 2, template = new() { HitPoint = BodyParts.Head } }] },
                new CameraBackGroundColorTrack { Clips = [new CameraBackGroundColorClip { Length = 2, template = new() { StartColor = Color.Black, EndColor = Color.White } }] },
                new CameraLayerActiveTrack { Clips = [new CameraLayerActiveClip { Length = 1.5f }] },
                new CameraEffectTrack
                {
                    Clips = [new CameraEffectClip { Length = 2, template = new() { cameraType = "DirectionalBlurEffect",
                        floatFieldName = ["blurSample"], floatStartValue = [0], floatEndValue = [3] } }],
                },
            ],
        };
        Begin(unit);
        await game.Until(() => root.Child("EngineCamera") is not null);
        // At one second, the clips of length 2 are halfway through and the others are still
        // running; the hit event ends at 0.1 + 1 = 1.1. The values below hold only around this
        // moment.
        await game.Until(() => root.Get<Director>()!.Time >= 1);

        var (position, cameras) = (root.Child("loc_Enemy1")!, root.Child("EngineCamera")!);
        Assert.Equal(position, enemy.Appearance.SceneObject.Parent);
        // The hit point track puts the carrying object at the head of the enemy instead of its
        // feet.
        Assert.True(Vector3.Distance(position.Transform.Position, enemy.model!.GetEffectPosition(BodyParts.Head)) < 0.01f);
        Assert.True(enemy.model.IsPlayingAnimation("1_BeatenS02"));
        Assert.NotNull(enemy.Appearance.SceneObject.Child("Spark(Clone)"));
        // Halfway from black to white is 0.5. The tolerance allows for the frame that passes the
        // second.
        Assert.Equal(0.5f, cameras.Child("BottomCamera")!.Get<Camera>()!.Background.R, 0.05f);
        // Halfway from 0 to 3 is 1.5, which arrives as 2 in the whole number of samples.
        Assert.Equal(2, cameras.Child("TopCamera")!.Get<DirectionalBlurEffect>()!.blurSample);
        Assert.True(Core.GetSystem<BattleCameraSystem>()!.Pose.Center.Length() < Manager.Fight.Radius);
        Assert.Equal((true, false), (cameras.Child("LayerCamera")!.ActiveSelf, cameras.Child("AllLayerCamera")!.ActiveSelf));

        await game.Until(() => !unit.Appearance.IsActing);
        Assert.Equal((parent, before), (enemy.Appearance.SceneObject.Parent, enemy.Appearance.SceneObject.Transform.Position));
        Assert.Null(enemy.Appearance.SceneObject.Child("Spark(Clone)"));
        Assert.True(Core.GetSystem<BattleCameraSystem>()!.MainCamera.Enabled);
        // The helper gave each unit a million health, so any lower value proves that the hits were
        // applied although the cut-in was replaced.
        Assert.True(enemy.GetHp() < 1_000_000);
        CheckNothingIsLeft(unit);
    });

    /// <summary>
    /// Starts the ultimate of any unit at once, without waiting for its turn. It needs a running
    /// battle, and it resets health, status effects, click targets and morale, so that earlier
    /// ultimates do not influence this one.
    /// </summary>
    static void Begin(Character unit)
    {
        var fight = Manager.Fight;
        // With this much health, units survive the ultimates, so one battle can serve for many of
        // them.
        fight.Characters.GetAllCharacter().ForEach(static unit => unit.InitHp(1_000_000));
        // A status effect from an earlier ultimate may prevent the next one.
        fight.Rules.ClearAllBUffs();
        fight.clickTargets.Clear();
        fight.nowActionCharacter = unit;
        unit.IsUseUlt = false;
        unit.InitUnyoungValue(100);
        Assert.True(fight.UseUltimate(), unit.Name);
        // The target has to suit the skill. For a friend, the first unit of the same side is
        // taken, which may be the unit itself.
        fight.AddToClickTargets(unit.UltimateSkill!.UltTargetFaction switch
        {
            FactionLimitation.Self => unit,
            FactionLimitation.Friend => fight.Characters.GetAllCharacter().Find(other => other.Faction == unit.Faction)!,
            _ => fight.Characters.GetAllCharacter().Find(other => other.Faction != unit.Faction)!,
        });
        Manager.ChangeState(new CharacterComputeState());
    }

    /// <summary>Checks that the damage numbers are inside the screen and do not overlap.</summary>
    static void CheckDamageNumbers(Character attacker)
    {
        // Numbers that are hidden or have faded out completely may lie anywhere, so only visible
        // ones count.
        var numbers = Scenes.FindAll<Figures>().Where(static number => number.Object is { Name: "DamageText", ActiveInHierarchy: true } && number.Object.Get<Group>()!.Alpha > 0);
        var areas = numbers.Select(static number =>
        {
            var area = number.Rect.GetScreenArea();
            // The text box is wider than its digits, so it is narrowed to the width of the text. A
            // box of 200 pixels whose text needs half of its width counts as 100 pixels around the
            // same centre.
            var size = area.Size with { X = area.Width * number.PreferredWidth / number.Rect.Width };
            return new Rect(area.Center - size / 2, size);
        }).ToList();
        var screen = new Rect(Vector2.Zero, Screen.Size);
        Assert.All(areas, area => Assert.True(screen.Contains(area.Min) && screen.Contains(area.Max) && areas.TrueForAll(other => other == area || !other.Touches(area)),
            $"{attacker.Name}: {string.Join(", ", areas)}"));
    }

    /// <summary>
    /// This has to hold as soon as an ultimate is over or interrupted: no cut-in camera or picture
    /// is active, the camera of the interface is on, and the unit is visible and no longer acting.
    /// </summary>
    static void CheckNothingIsLeft(Character unit)
    {
        Assert.False(Picture.ActiveSelf);
        Assert.DoesNotContain(Picture.Child("SkillCutCanvas")!.Transform.Children, static picture => picture.Object.ActiveSelf);
        Assert.True(Manager.Object.Child("UICamera")!.ActiveSelf);
        Assert.NotEqual(Layers.GetIndex("Ignore Render"), unit.Appearance.SceneObject!.Layer);
        Assert.False(unit.Appearance.IsActing);
    }
}
