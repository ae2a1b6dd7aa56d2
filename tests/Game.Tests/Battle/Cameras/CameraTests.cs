/*
 * Runs battles in a game client and checks what the battle camera shows, often by projecting world
 * points to pixels and dividing by the screen size, so that 0 to 1 means on screen. Each test
 * hands an async script to GameClient.Play, starts a battle, steers it through Manager, InputFeed
 * or direct changes to the fight, and lets frames pass before it judges the view. Camera and Pad
 * look up the current system and panel at each use, so nothing is kept between tests. Tests that
 * place units or start a camera movement themselves first call WaitForSelection, because a
 * movement still under way would blur the result.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class CameraTests
{
    /// <summary>
    /// GetSystem returns null once the player is back at the login screen, so a test must not use
    /// this property after Relogin has finished.
    /// </summary>
    static BattleCameraSystem Camera => Core.GetSystem<BattleCameraSystem>()!;

    static ManualControlUI Pad => Core.GetUI<ManualControlUI>()!;

    /// <summary>Checks the camera in each frame of all attacks, at normal and at triple speed.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void CameraShowsWholeAttackerWithoutJumps(int speed) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 104, level: 10, 1, 2, 3, 4, 5);
        // The inner assignment runs first, so the recorded scale already holds the new speed when
        // SetTimeScale is called.
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = speed);
        Manager.ToggleAutoBattle();
        // The default pose in before means that there is no earlier frame to compare with. The set
        // counts a unit once, however often it acts.
        var (before, seconds, earlier, turns) = (default(CameraPose), 0f, 0f, new HashSet<Character>());
        while (turns.Count < 5 && Manager.currentState is not GameOverBattleState)
        {
            await game.Frames(1);
            // Only frames of an unfinished attack are checked, because the camera may move freely
            // in between. Clearing before keeps the first frame of the next attack from being
            // compared with a pose from the previous one.
            if (Manager.currentState is not CharacterActingState { IsOver: false } || Manager.Fight.nowActionCharacter is not { model: { } model } actor)
                before = default;
            else
            {
                turns.Add(actor);
                var (view, feet) = (Camera.MainCamera, model.Transform.Position);
                // A close-up replaces the view of the whole attack. At double and triple speed, there are no close-ups, except for the hit that decides the
                // battle.
                Assert.False(Camera.IsCloseUp && speed > 1 && !Manager.IsDecided);
                // When the camera shows one unit alone, the checks move to that unit. Model, feet
                // and actor change together so that position, height and message belong to the
                // same unit; turns already holds the one that acts.
                if (Camera.SingleUnit is { } shownUnit) (model, feet, actor) = (shownUnit.model!, shownUnit.model!.Transform.Position, shownUnit);
                // Allow a margin, because the camera follows the position from the previous frame.
                const float margin = 0.15f;
                // A close-up must show only the head; any other view must show both the feet and
                // the point ColliderHeight above them.
                foreach (var point in Camera.IsCloseUp ? (Vector3[])[model.GetEffectPosition(BodyParts.Head)] : [feet, feet + Vector3.UnitY * actor.ColliderHeight])
                {
                    // The third part of the divisor is 1, so X and Y become fractions of the
                    // screen while Z stays the depth. Z must be positive because a point behind
                    // the camera can still project to a plausible X and Y.
                    var pixel = view.WorldToScreen(point) / new Vector3(Screen.Size, 1);
                    Assert.True(pixel is { X: > -margin and < 1 + margin, Y: > -margin and < 1 + margin, Z: > 0 }, $"{actor.WeaponType} is at {pixel}");
                }
                // Compare with the longer of the last two frames. During the last step, a hit stop may already have shortened the current frame.
                if (before != default) Assert.True(Vector3.Distance(before.Position, Camera.Pose.Position) < 25 * MathF.Max(seconds, earlier) + 0.05f,
                    $"It jumps {Vector3.Distance(before.Position, Camera.Pose.Position)} in {seconds} from {before} to {Camera.Pose}");
                (before, seconds, earlier) = (Camera.Pose, Clock.Delta, seconds);
            }
        }
        // The loop also ends when the battle does, so this makes sure that at least three
        // different units were checked.
        Assert.True(turns.Count > 2);
    });

    [Fact]
    public void CriticalHitShowsBothFacesWithoutOtherUnits() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        var (fight, panels) = (Manager.Fight, Manager.Object.Child("UICamera")!);
        // The overrides are set before the auto battle starts, so that they hold from the first
        // attack.
        fight.Overrides.EnableAlwaysApply(true);
        fight.Overrides.GMCritical(true, false);
        fight.Overrides.GMCounter(false, -1, false);
        Manager.ToggleAutoBattle();
        await game.Until(static () => Camera.IsCloseUp);
        Assert.False(panels.ActiveSelf);
        foreach (var unit in (Character[])[fight.nowActionCharacter!, fight.clickTargets[0]])
        {
            var pixel = Camera.MainCamera.WorldToScreen(unit.model!.GetEffectPosition(BodyParts.Head)) / new Vector3(Screen.Size, 1);
            // Allow a margin, because some enemies roll into their targets, and the head moves with the body.
            Assert.True(pixel is { X: > -0.1f and < 1.1f, Y: > -0.1f and < 1.1f, Z: > 0 }, $"{unit.Name} is at {pixel}");
        }
        // This list is made during the close-up and used again after it, so both checks speak of
        // the same units even if the actor or the targets have changed.
        var others = fight.Characters.AliveList.FindAll(unit => unit != fight.nowActionCharacter && unit != fight.clickTargets[0]);
        Assert.DoesNotContain(others, static unit => unit.model!.BodyRenderer!.Enabled);
        await game.Until(static () => !Camera.IsCloseUp);
        Assert.True(panels.ActiveSelf);
        // A faded unit may keep its renderer off, and a unit without a model does not match the
        // pattern. Only a unit that is not faded but still has a disabled renderer fails.
        Assert.DoesNotContain(others, static unit => unit.model is { IsFaded: false, BodyRenderer.Enabled: false });

        // Leaving in the middle of a second close-up must still bring the time scale back to 1;
        // the last wait ends only then.
        await game.Until(static () => Camera.IsCloseUp);
        UserNetwork.Relogin();
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        await game.Until(static () => GameTime.TimeScale == 1);
    });

    /// <summary>
    /// Both cases wait for the close-up of the defeated unit. The case with leaves set then returns
    /// to the login screen and ends early, so the checks of the victory state run only at speed 1.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void LastDefeatIsShownWithWinnerBeforeVictory(int speed, bool leaves) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 40, 1, 2, 3);
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = speed);
        Manager.ToggleAutoBattle();
        var panels = Manager.Object.Child("UICamera")!;
        // A close-up can also show an attacker together with its target, so SingleUnit must be set
        // too.
        await game.Until(() => Camera is { IsCloseUp: true, SingleUnit: not null } && !panels.ActiveSelf);
        var (defeated, winners) = (Camera.SingleUnit!, Manager.Fight.Characters.SabrelAliveList);
        Assert.Equal(Faction.Monster, defeated.Faction);
        // Comparing sequences checks the number as well: exactly one living Sabrel unit may be
        // drawn, and it must be the one that LastFighter returns.
        Assert.Equal([Manager.Fight.Rules.roundAction.LastFighter(Faction.Sabrel)], winners.Where(static unit => unit.model!.BodyRenderer!.Enabled));
        if (leaves)
        {
            UserNetwork.Relogin();
            await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
            await game.Until(static () => GameTime.TimeScale == 1);
            return;
        }
        await game.Until(static () => !Camera.IsCloseUp);
        Assert.False(defeated.Appearance.SceneObject!.ActiveSelf);
        Assert.True(panels.ActiveSelf);
        Assert.IsType<GameOverBattleState>(Manager.currentState);
        Assert.Equal(speed, GameTime.TimeScale);
        Assert.DoesNotContain(winners, static unit => unit.model is { IsFaded: true } or { BodyRenderer.Enabled: false });
    });

    [Fact]
    public void FadedUnitIsVisibleWhenItDies() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        var fight = Manager.Fight;
        var enemy = fight.Characters.EnemyAliveList[0];
        // The model is faded before the hit points drop to zero, so that the death starts from a
        // faded unit. No attack runs here; SetHp and DiedActing are called directly.
        enemy.model!.IsFaded = true;
        enemy.SetHp(0, fight.Rules.OnAnyCharacterHpChanged);
        enemy.Appearance.DiedActing();
        await game.Frames(10);
        Assert.True(enemy.model.IsDrawn);
    });

    [Fact]
    public void RockDoesNotHideCurrentUnit() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        var (fight, rock) = (Manager.Fight, Manager.Fight.Terrain.battleColliderList.MaxBy(static piece => piece.GetHeight())!);
        foreach (var unit in (Character[])[fight.Characters.SabrelAliveList[0], fight.Characters.EnemyAliveList[0]])
        {
            fight.nowActionCharacter = unit;
            // The unit stands 1.6 behind the centre of the highest terrain piece. Y is set to 0
            // first, so the height of the piece does not lift the unit.
            unit.Position = rock.Transform.Position with { Y = 0 } + Vector3.UnitZ * 1.6f;
            var head = unit.Position + Vector3.UnitY * 1.6f;
            // This confirms the premise: from 4 above and 9 in front of the head, the rock blocks
            // the line of sight. Without it, the check after the movement could pass with nothing
            // in the way.
            Assert.True(rock.IntersectSegment(head - new Vector3(0, -4, 9), head, out _));
            Camera.StartNextCharacterMovement();
            await game.Until(static () => !Camera.IsCameraMoving);
            Assert.False(rock.IntersectSegment(Camera.Pose.Position, head, out _), $"{unit.Name} is hidden from {Camera.Pose}");
        }
    });

    [Fact]
    public void WideHatDoesNotHideTarget() => GameClient.Play(async game =>
    {
        const int enemyId = 3;
        await Enter(game);
        await WaitForSelection(game);
        var fight = Manager.Fight;
        await fight.Characters.Summon(enemyId, 1, 1);
        // The test relies on Summon adding the new unit at the end of the enemy list. Its model is
        // created separately, before the camera movement starts.
        var (enemy, target) = (fight.Characters.EnemyAliveList[^1], fight.Characters.SabrelAliveList[0]);
        await new CharacterFactory().CreateModel(enemy);
        (fight.nowActionCharacter, enemy.Position, target.Position) = (enemy, new Vector3(0, 0, -0.8f), new Vector3(0, 0, 0.8f));
        Camera.StartNextCharacterMovement();
        await game.Until(static () => !Camera.IsCameraMoving);
        var (cameraPosition, head) = (Camera.Pose.Position, target.Position + Vector3.UnitY * 1.2f);
        // This samples the line of sight at 100 points, from the camera to just short of the head,
        // and finds the smallest horizontal distance to the enemy among those below 2.2. The
        // samples near the head, at a height of 1.2, keep the sequence from being empty, on which
        // Min would throw.
        var nearest = Enumerable.Range(0, 100).Select(step => Vector3.Lerp(cameraPosition, head,
            step / 100f)).Where(static point => point.Y < 2.2f).Min(point => Tools.GetDistanceHorizon(point, enemy.Position));
        Assert.True(nearest > 0.9f, $"The line of sight from {Camera.Pose} passes the unit at a distance of {nearest}");
    });

    [Theory]
    [InlineData(1021)]
    [InlineData(1101)]
    [InlineData(1261)]
    public void AllWinnersFacesAreAboveVictoryTitle(int battlefield) => GameClient.Play(async game =>
    {
        await StartTestBattle(game, [battlefield], level: 20, 1, 3, 5, 6, 4);
        await WaitForSelection(game);
        var winners = Manager.Fight.Characters.SabrelAliveList;
        // The winners are spread evenly on a circle at 0.8 of the radius. Five winners stand at 0,
        // 72, 144, 216 and 288 degrees.
        foreach (var (i, unit) in winners.Index())
            unit.Position = Vector3.Transform(Vector3.UnitZ * (Manager.Fight.Radius * 0.8f), Angles.AroundAxis(Vector3.UnitY, 360f * i / winners.Count));
        Manager.End(new GameOverBattleState(), isVictory: true);
        await game.Until(static () => Scenes.FindObject("EndUI/Victory/Band") is not null);
        await game.Frames(30);
        // This is the height of the word's centre as a fraction of the screen. Faces must be above
        // twice that value: with the word at 0.2, they must lie between 0.4 and 0.95.
        var word = Scenes.FindObject("EndUI/Victory/Word")!.Rect.GetScreenCenter().Y / Screen.Size.Y;
        var faces = winners.ConvertAll(static unit => Camera.MainCamera.WorldToScreen(unit.model!.GetEffectPosition(BodyParts.Head)) / new Vector3(Screen.Size, 1));
        Assert.All(faces, face => Assert.True(face is { X: > 0.05f and < 0.95f, Y: < 0.95f, Z: > 0 } && face.Y > word * 2, $"A face is at {face}"));
        // After sorting, it is enough to compare neighbours: if these are more than 0.08 apart, so
        // are all other pairs.
        var across = faces.Select(static face => face.X).Order().ToArray();
        Assert.All(across.Zip(across.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 0.08f, $"Faces at {pair} hide each other"));
    });

    [Fact]
    public void NarrowWindowShowsRaisedHandsOfAllWinners() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, [1101], level: 20, 6, 1, 3, 5, 2);
        await WaitForSelection(game);
        // The window shrinks to 4:3 before the battle ends, so that the victory view is built for
        // the narrow width.
        Screen.Resize(1440, 1080);
        Manager.End(new GameOverBattleState(), isVictory: true);
        await game.Until(static () => Scenes.FindObject("EndUI/Victory/Band") is not null);
        await game.Frames(40);
        foreach (var unit in Manager.Fight.Characters.SabrelAliveList)
            foreach (var hand in (BodyParts[])[BodyParts.LeftHand, BodyParts.RightHand])
                Assert.InRange(Camera.MainCamera.WorldToScreen(unit.model!.GetEffectPosition(hand)).X, 0, Screen.Width);
    });

    [Theory]
    [InlineData(1920)]
    [InlineData(2520)]
    public void BossHealthBarHidesNoUnit(int width) => GameClient.Play(async game =>
    {
        const int lineUps = 30;
        await StartTestBattle(game, [1512], level: 20, 1, 3, 5, 6, 4);
        await WaitForSelection(game);
        Screen.Resize(width, 1080);
        // The fixed seed gives the same random numbers in each run. Faults are collected instead
        // of asserted at once, so one run reports every line-up that fails.
        var (fight, dice, panel, faults) = (Manager.Fight, new Random(7), Core.GetUI<FunctionUI>()!, new List<string>());
        for (var i = 0; i < lineUps; i++)
        {
            foreach (var unit in fight.Characters.AliveList)
            {
                // CheckOverLap receives only a position, so the unit being placed is made the
                // acting one first.
                fight.nowActionCharacter = unit;
                // The square root spreads the units evenly over the area instead of crowding them
                // in the middle: a random 0.25 gives half the radius, and a quarter of the
                // circle's area lies within that. The draw repeats until the spot is free.
                do unit.Position = Vector3.Transform(Vector3.UnitZ * (fight.Radius * MathF.Sqrt(dice.NextSingle())), Angles.AroundAxis(Vector3.UnitY, dice.Next(360)));
                while (Core.GetSystem<ClickFallSystem>()!.CheckOverLap(unit.Position));
            }
            // Placing the units left the last one as the acting unit, so the turn is given to a
            // fixed one before the camera moves.
            fight.nowActionCharacter = fight.Characters.SabrelAliveList[0];
            Camera.StartNextCharacterMovement();
            await game.Until(static () => !Camera.IsCameraMoving);
            foreach (var unit in fight.Characters.AliveList)
            {
                // Head and limit are compared in the panel's canvas coordinates, because
                // GetTopLimit depends on the X at which the head appears.
                var head = panel.ToCanvas(unit.model!.GetEffectPosition(BodyParts.Head));
                if (head.Y > panel.GetTopLimit(head.X, 0)) faults.Add($"{i} {unit.Name} {head} {panel.GetTopLimit(head.X, 0)}");
            }
        }
        Assert.Empty(faults);
    });

    [Fact]
    public void NarrowWindowStillShowsAllUnits() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        await Narrow(1350);
        // Choosing a target in between means that the second, narrower width is tested while a
        // landing point is being selected.
        Tap(Manager.Fight.Characters.EnemyAliveList[0]);
        await game.Until(static () => CanSelectLanding);
        await Narrow(810);

        async Task Narrow(int width)
        {
            Screen.Resize(width, 1080);
            await game.Frames(60);
            Assert.All(Manager.Fight.Characters.AliveList, static unit => Assert.InRange(GetPixel(unit).X, 0, Screen.Width));
        }
    });

    [Fact]
    public void CameraShowsAllUnitsWhenPlayerTakesOver() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 102, level: 20, 1, 2, 3, 4, 5);
        Manager.ToggleAutoBattle();
        // This catches a Sabrel turn that has begun under auto battle while the camera is still on
        // its way, so that the switch below happens in the middle of the movement.
        await game.Until(static () => Manager is { currentState: RoundStartComputeState, Fight.nowActionCharacter.Faction: Faction.Sabrel } && Camera.IsCameraMoving);
        Manager.ToggleAutoBattle();
        await WaitForSelection(game);
        var seen = Camera.Goal;
        // Starting the movement again for the same unit, now under manual control, must lead to
        // the same distance. A difference would mean that the takeover kept a goal meant for the
        // automatic turn.
        Camera.StartNextCharacterMovement();
        Assert.Equal(Camera.Goal.Distance, seen.Distance, 0.1f);
    });

    [Fact]
    public void PlayersCameraDirectionStaysInLaterTurns() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        var before = Camera.Pose;
        var start = new Vector3(Screen.Size * new Vector2(0.5f, 0.8f), 0);
        // The drag must begin where no panel lies under the pointer, or the panel could take the
        // input.
        Assert.Null(Hits.First(new Vector2(start.X, start.Y)));
        // The pointer moves left by 2 percent of the screen's width per frame, 20 percent in all.
        // That must turn the camera by about 30 degrees.
        for (var step = 0; step <= 10; step++)
        {
            Point(start - Vector3.UnitX * (Screen.Size.X * 0.02f * step), isHeld: true);
            await game.Frames(1);
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(20);
        Assert.Equal(before.Yaw - 30, Camera.Pose.Yaw, 4f);
        var distance = Camera.Pose.Distance;
        InputFeed.Scroll(new Vector2(0, 2));
        await game.Frames(20);
        Assert.InRange(Camera.Pose.Distance, distance - 3, distance - 0.5f);
        var turned = Camera.Pose;

        // When the player cancels the target, the camera returns to its earlier view. This must also work if the player selects a target again before the
        // camera has arrived. The direction of the camera also stays the same in later turns.
        for (var choice = 0; choice < 2; choice++)
        {
            Tap(Manager.Fight.Characters.EnemyAliveList[0]);
            await game.Until(static () => CanSelectLanding);
            Assert.True(Camera.Pose.Distance > turned.Distance + 0.5f, "She does not see more ground than before.");
            // One scroll step each way cancels out, so the view from before the selection must
            // still come back.
            foreach (var direction in (int[])[1, -1])
            {
                InputFeed.Scroll(new Vector2(0, direction));
                await game.Frames(5);
            }
            await game.Press(Key.MouseRight);
            await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
            // A few frames are enough here; waiting until the camera rests would miss the case of
            // a new selection during its return.
            await game.Frames(6);
        }
        await WaitForSelection(game);
        Assert.Equal(turned.Pitch, Camera.Pose.Pitch, 0.5f);
        Assert.Equal(turned.Distance, Camera.Pose.Distance, 0.2f);
        Manager.OnClickStandBy();
        // Wait until the state changes first, because WaitForSelection could otherwise return at
        // once, still in the old turn.
        await game.Until(static () => Manager.currentState is not ClickEnemyBattleState);
        await WaitForSelection(game);
        Assert.Equal(turned.Yaw, Camera.Pose.Yaw, 0.5f);
    });

    [Fact]
    public void CameraTabSwitchesToTopViewAndOpensStick() => GameClient.Play(async game =>
    {
        await Enter(game);
        await WaitForSelection(game);
        Point(new Vector3(Screen.Size * new Vector2(0.5f, 0.8f), 0), isHeld: false);
        // Zooming first gives the camera a distance of the player's choice, so the comparison
        // after the second tap shows that this distance is restored.
        InputFeed.Scroll(new Vector2(0, 2));
        await game.Frames(20);
        var before = Camera.Pose;
        foreach (var pitch in (float[])[65, before.Pitch])
        {
            await game.Tap("ManualControlUI/Group/CameraBtn");
            await game.Until(static () => !Camera.IsCameraMoving);
            Assert.Equal(pitch, Camera.Pose.Pitch, 0.5f);
        }
        Assert.Equal(before.Distance, Camera.Pose.Distance, 0.2f);

        await PullOut();
        Assert.Equal(before.Yaw, Camera.Pose.Yaw, 0.1f);

        var stick = new Vector3(Scenes.FindObject("ManualControlUI/Group/ControlArea")!.Rect.GetScreenCenter(), 0);
        Point(stick + Vector3.UnitX * 40, isHeld: true);
        await game.Frames(30);
        Point(stick, isHeld: false);
        Assert.True(Camera.Pose.Yaw > before.Yaw + 10);
        Assert.Equal(before.Pitch, Camera.Pose.Pitch, 0.5f);
        // The stick closes if the player does not use it.
        await game.Until(static () => !Pad.IsOpen);

        // If the panel is hidden while the player holds the stick, as at the end of a battle, the camera must stop turning.
        await PullOut();
        Point(stick + Vector3.UnitX * 40, isHeld: true);
        await game.Frames(2);
        Pad.Hide(false);
        // The stick swings between 0 and 40 pixels while the panel closes, so input keeps arriving
        // until the panel is inactive. The assertion ends the test if that takes 600 frames.
        for (var i = 0; Pad.ActiveInHierarchy; i++)
        {
            Assert.True(i < 600);
            Point(stick + Vector3.UnitX * (i % 2 * 40), isHeld: true);
            await game.Frames(1);
        }
        Point(stick, isHeld: false);
        // The panel is shown again to reveal a turn left over from the held stick: the yaw must
        // then stay the same for 20 frames.
        Pad.Show(false);
        await game.Frames(2);
        var left = Camera.Pose;
        await game.Frames(20);
        Assert.Equal(left.Yaw, Camera.Pose.Yaw, 0.1f);

        async Task PullOut()
        {
            var tab = new Vector3(Scenes.FindObject("ManualControlUI/Group/CameraBtn")!.Rect.GetScreenCenter(), 0);
            // The tab is pulled right in growing steps of two frames each, up to 12 percent of the
            // screen's width, so that the input counts as a pull and not as a tap, which would
            // switch the view.
            foreach (var distance in (float[])[0, 0.03f, 0.07f, 0.12f])
            {
                Point(tab + Vector3.UnitX * (Screen.Size.X * distance), isHeld: true);
                await game.Frames(2);
            }
            Point(tab, isHeld: false);
            await game.Until(static () => Pad.IsOpen);
        }
    });

    [Fact]
    public void CameraStopsWhenBattleEnds() => GameClient.Play(async game =>
    {
        await Enter(game);
        Manager.ToggleAutoBattle();
        await game.Until(static () => Manager.currentState is CharacterActingState);
        // A shake is started just before the battle is given up, so that a running camera effect
        // has to stop too.
        Camera.StartCameraShake(true, 1);
        await game.Frames(2);
        Manager.GiveUp();
        await game.Frames(2);
        var position = Camera.MainCamera.Transform.Position;
        await game.Frames(30);
        Assert.Equal(position, Camera.MainCamera.Transform.Position);

        UserNetwork.Relogin();
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        Assert.Null(Core.GetSystem<BattleCameraSystem>());
    });

    /// <summary>
    /// Both conditions are needed: a target may already be selectable while the camera is still
    /// moving, and a pose read then would be an intermediate one.
    /// </summary>
    static Task WaitForSelection(GameClient game)
        => game.Until(static () => CanSelectTarget && !Camera.IsCameraMoving);
}
