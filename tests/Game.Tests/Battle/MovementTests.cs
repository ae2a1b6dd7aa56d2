/*
 * Plays attacks of a small battle frame by frame and checks where the models go and which hits are
 * applied. The constructor loads the assets and creates the units, Prepare places two of them and
 * computes an attack, and Play or a test's own loop runs the _Process routine in the World. The
 * routine reports its hits to the seen list. Tests that play several attacks call EndTurn before
 * the next Prepare. xUnit creates an instance per test case, so each case gets a fresh battle.
 */
using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>Attacks with every weapon, with models but without a camera.</summary>
public sealed class MovementTests : IDisposable
{
    /// <summary>
    /// The order matters, because tests pick units by index: 0 is Short, 1 Throw, 2 Heavy. The last
    /// entry becomes an enemy but no companion.
    /// </summary>
    static readonly (string Weapon, string Look)[] fighters =
    [
        ("Short", "C_01_00001_01"), ("Throw", "C_01_00002_01"), ("Heavy", "C_01_00003_01"),
        ("Pole", "C_01_00004_01"), ("Small", "C_01_00005_01"), ("HorsePython", "C_03_00012_01"),
    ];

    readonly World world = new();
    /// <summary>
    /// Filled through the callback given to _Process. Play clears it first, so afterwards it holds
    /// the hits of one attack.
    /// </summary>
    readonly List<ProcessedData> seen = [];
    readonly List<Character> companions = [], enemies = [];
    readonly SmallFight battle;

    public MovementTests()
    {
        GameContent.Open();
        GameManager.SetMonoInstance(new GameManager());
        battle = new SmallFight(new SceneObject("battle").Add<BattleManager>().Fight);
        world.Run(async () =>
        {
            await ConfigTools.LoadBattleRouteConfig();
            var factory = new CharacterFactory();
            foreach (var (weapon, look) in fighters)
            {
                var asset = await factory.LoadCharacterCompleteAsset(look);
                if (weapon != "HorsePython") companions.Add(battle.AddCompanion(change: row => Arm(row, weapon), asset: asset));
                enemies.Add(battle.AddEnemy(change: row => Arm(row, weapon), asset: asset));
            }
            await Task.WhenAll(companions.Concat(enemies).Select(unit => factory.CreateModel(unit)));
        });

        // All units get the same element, and a million health lets them survive the many attacks
        // within one test.
        static void Arm(EnemyPreset row, string weapon) => (row.weaponType, row.fiveElements, row.hp) = (weapon, "Fire", [1_000_000]);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("hit", 5)]
    [InlineData("hit", 1.8)]
    [InlineData("missed", 5)]
    [InlineData("counter-attacked", 5)]
    [InlineData("counter-attacked", 1.8)]
    [InlineData("knocked back past the target", 5)]
    [InlineData("intercepted", 5)]
    [InlineData("on a rock", 5)]
    [InlineData("at triple speed", 5)]
    public void EveryAttackAppliesAllHits(string situation, float distance)
    {
        battle.Fight.Overrides.EnableAlwaysApply(true);
        battle.Fight.Overrides.GMCounter(situation is "counter-attacked" or "knocked back past the target", -1, false);
        battle.Fight.Overrides.GMIntercept(situation == "intercepted", -1, false);
        battle.Fight.Overrides.GMMiss(situation == "missed", false);
        // For a distance of 5 the target stands at X = 2.5, so this is X = 4: 1.5 beyond the
        // target and 1 to the side.
        if (situation == "knocked back past the target") battle.Fight.Overrides.GMEnemyCounterFallPosition(new Vector3(distance / 2 + 1.5f, 0, 1), false);
        if (situation == "on a rock") AddRock(distance);
        // Sets the record along with the scale, because Play reads the record to widen its limit
        // for movement per frame.
        if (situation == "at triple speed") GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord = 3);

        // Five companions attack six enemies, and the last enemy attacks five companions: 35
        // attacks per situation. This is how HorsePython gets to attack too.
        foreach (var attacker in companions.Append(enemies[^1]))
            foreach (var target in attacker.Faction == Faction.Sabrel ? enemies : companions)
            {
                var pair = $"{attacker.WeaponType} against {target.WeaponType}";
                Prepare(attacker, target, distance, situation);
                var before = battle.Fight.Characters.GetAllCharacter().ToDictionary(static unit => unit, static unit => unit.Position);
                Play(attacker, pair);

                var actions = battle.Rules.roundAction.attackActions;
                // Hits belong to an attack or to the knockback it causes, which may be null. A
                // lost or doubled hit makes the sum differ from what was reported.
                Assert.True(actions.Sum(static action => action.damageActions.Count + (action.moveBackAction?.damageActions.Count ?? 0)) == seen.Count, $"{pair}: not all hits were applied");
                foreach (var (unit, position) in before)
                {
                    var knockback = actions.Find(action => action.underer == unit)?.moveBackAction;
                    // The attacker has to end at its FallPosition, a unit that was knocked back at
                    // undererPos, and any other where it stood before.
                    Assert.True(Vector3.Distance(unit.model!.Transform.Position, unit == attacker ? unit.FallPosition : knockback?.undererPos ?? position) < 0.01f,
                        $"{pair}: {unit.WeaponType} is not at its position");
                }
                battle.Fight.EndTurn();
            }
    }

    [Fact]
    public void InterruptedAttackStillAppliesItsHits()
    {
        // Interrupts after 3, 17, 31, 45 and 59 frames, to meet different phases of the movement.
        foreach (var attacker in companions)
            for (var frames = 3; frames < 60; frames += 14)
            {
                Prepare(attacker, enemies[2], 4, "hit");
                seen.Clear();
                var routine = Routines.Start(attacker.Appearance.Movement!._Process(seen.Add));
                world.Step(frames);
                // Stopping has to complete the attack at once: the unit no longer acts, its model
                // is at the landing position and hits are reported, even after just 3 frames.
                routine.Stop();
                Assert.False(attacker.Appearance.IsActing);
                Assert.Equal(attacker.FallPosition, attacker.model!.Transform.Position);
                Assert.NotEmpty(seen);
                battle.Fight.EndTurn();
            }
    }

    [Fact]
    public void HurtAnimationDoesNotInterruptTheNextAttack()
    {
        battle.Fight.Overrides.EnableAlwaysApply(true);
        battle.Fight.Overrides.GMCounter(false, -1, false);
        battle.Fight.Overrides.GMCritical(true, false);
        foreach (var target in companions.Where(static unit => unit.WeaponType != WeaponType.Throw))
        {
            Prepare(enemies[1], target, 5, "hit");
            Play(enemies[1], "a critical hit");
            battle.Fight.EndTurn();
            Prepare(target, enemies[2], 1.8f, "hit");
            var routine = Routines.Start(target.Appearance.Movement!._Process(seen.Add));
            // The unit may still be standing in the first two frames. After that, Stand01 would
            // mean that the end of the hurt animation has replaced the attack.
            world.Step(2);
            for (; routine.IsRunning; world.Step())
                Assert.False(target.model!.IsPlayingAnimation("Stand01"), $"{target.WeaponType} stops in the middle of its attack");
            battle.Fight.EndTurn();
        }
    }

    [Fact]
    public void HitLeavesAMarkOnTheGroundForAWhile()
    {
        battle.Fight.Overrides.EnableAlwaysApply(true);
        battle.Fight.Overrides.GMCounter(false, -1, false);
        Prepare(companions[0], enemies[2], 5, "hit");
        var position = enemies[2].Position;
        Play(companions[0], "one hit");
        var mark = Assert.Single(Scenes.FindAll<ParticleSystemProjector>());
        // Taking over the mark's own Y leaves X and Z to be compared.
        Assert.Equal(position with { Y = mark.Transform.Position.Y }, mark.Transform.Position);
        world.Step(90);
        Assert.Empty(Scenes.FindAll<ParticleSystemProjector>());
    }

    [Fact]
    public void DustOfLandingUnitIsOnTheGroundAtLowFrameRate()
    {
        foreach (var unit in companions)
        {
            unit.model!.PlayAnimation("Start");
            SceneObject? dust = null;
            for (var frame = 0; dust is null && frame < 20; frame++)
            {
                // Steps of 0.15 seconds hardly meet the exact moment of landing, so the dust must
                // not depend on the unit's height in that frame. Twenty steps cover 3 seconds.
                world.Step(seconds: 0.15f);
                dust = Scenes.FindObject("LandDust(Clone)");
            }
            Assert.Equal(0, dust!.Transform.Position.Y, 3);
            // Hidden so that the search for the next unit does not stop at this dust.
            dust.ActiveSelf = false;
        }
    }

    [Fact]
    public void WaitingUnitTurnsItsWeaponAwayFromTheUnitBesideIt()
    {
        foreach (var unit in companions)
        {
            Prepare(unit, enemies[1], 1.3f, "hit");
            // Prepare has marked the unit as acting, which is undone here because the waiting pose
            // is to be tested.
            unit.Appearance.IsActing = false;
            unit.model!.Transform.Forward = Vector3.UnitX;
            unit.model.PlayAnimation("Stand01");
            world.Step(90);
            var (hilt, tip) = unit.Appearance.Movement!.WeaponEffects.Blade;
            // Samples the blade at eleven points from hilt (0) to tip (1) and takes the smallest
            // horizontal distance. The limit of 0.9 radius allows a slight overlap.
            var nearest = Enumerable.Range(0, 11).Min(part => Tools.GetDistanceHorizon(Vector3.Lerp(hilt, tip, part / 10f), enemies[1].Position));
            Assert.True(nearest > enemies[1].ColliderRadius * 0.9f, $"{unit.WeaponType}: the weapon is {nearest} from the enemy's middle");
            battle.Fight.EndTurn();
        }
    }

    [Theory]
    [InlineData(false, 0.8f, 1.3f)]
    [InlineData(true, 0.2f, 0.8f)]
    public void KnockedDownUnitStopsAtObstaclesAndReturns(bool isRockBehind, float min, float max)
    {
        battle.Fight.Overrides.EnableAlwaysApply(true);
        battle.Fight.Overrides.GMCounter(false, -1, false);
        battle.Fight.Overrides.GMCritical(true, false);
        var target = enemies[1];
        // The attack is computed before the rock exists, so the fall has to consult the terrain
        // while it is played. AddRock(9) centres a rock 2 wide at X = 4.5; it begins at 3.5, one
        // unit behind the target at 2.5.
        Prepare(companions[0], target, 5, "hit");
        // Put the rock so near that only one step is free behind the target.
        if (isRockBehind) AddRock(9);
        var (position, farthest) = (target.Position, 0f);
        var body = target.model!.RootTransform;
        var routine = Routines.Start(companions[0].Appearance.Movement!._Process(seen.Add));
        // Runs a fixed number of frames instead of ending with the routine, because the target
        // also has to return to its place.
        for (var frame = 0; frame < 300; frame++)
        {
            world.Step();
            farthest = MathF.Max(farthest, body.Position.X - position.X);
        }
        Assert.False(routine.IsRunning);
        Assert.InRange(farthest, min, max);
        Assert.True(Vector3.Distance(body.Position, position) < 0.05f);
    }

    [Fact]
    public void WeaponAndSkillKnockTheTargetBackOnce()
    {
        var (attacker, target) = (companions[2], enemies[1]);
        world.Run(UtilityPreset.Instance.InitializeAsync);
        var effect = UtilityPreset.Instance.Datas.First(static row => row.utilityCommand == $"{UtilityCommand.REPEL}");
        // A chance of 100 makes sure that the skill's knockback joins the one from the weapon.
        attacker.WeaponSkill = SmallFight.Skill(attacker, row
            => (row.type, row.weaponSkillChance, row.utilityTarget_2_1, row.utilityChance_2_1, row.utilityIDs_2_1) = ("Weapon", 100, "Underers", "100", [effect.ID]));
        battle.Fight.Overrides.GMCounter(false, -1, false);
        Prepare(attacker, target, 5, "hit");
        var (start, farthest) = (target.model!.Transform.Position, 0f);
        // The distance may stand still or grow. A second knockback that starts over from the
        // beginning would make it shrink and fail.
        for (var routine = Routines.Start(attacker.Appearance.Movement!._Process(seen.Add)); routine.IsRunning; world.Step())
        {
            var flown = Vector3.Distance(start, target.model.Transform.Position);
            Assert.True(flown >= farthest, $"The target moves back from {farthest} to {flown}.");
            farthest = flown;
        }
        Assert.True(farthest > 4);
    }

    /// <summary>
    /// Computes an attack without playing it; _Process shows it later. The two units stand around
    /// the origin on the X axis: a distance of 5 puts them at -2.5 and 2.5.
    /// </summary>
    void Prepare(Character attacker, Character target, float distance, string situation)
    {
        // Lines up all eleven units from X = -11 to 9, out of the way, which also clears the
        // positions of the previous attack.
        foreach (var (i, unit) in companions.Concat(enemies).Index()) unit.Position = new Vector3(-11 + i * 2, 0, 9);
        attacker.Position = new Vector3(-distance / 2, 0, 0);
        target.Position = new Vector3(distance / 2, situation == "on a rock" ? 1 : 0, 0);
        // An interceptor has to stand between the two, so another enemy goes to the origin.
        if (situation == "intercepted") enemies.Find(other => other != target)!.Position = Vector3.Zero;
        // Follows the course of a turn: begin, choose target and landing place, attack. IsActing
        // is set by hand below, and the end of the routine has to clear it.
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        battle.Fight.SetLandingPosition(new Vector3(-0.5f, 0, -1.5f));
        battle.Fight.Attack();
        attacker.Appearance.IsActing = true;
    }

    /// <summary>Plays an attack. Fails if the model jumps from one position to another or sinks into the ground.</summary>
    void Play(Character attacker, string pair)
    {
        seen.Clear();
        var last = attacker.Position;
        var routine = Routines.Start(attacker.Appearance.Movement!._Process(seen.Add));
        for (var frame = 0; routine.IsRunning; frame++)
        {
            Assert.True(frame < 300, $"{pair} does not end within 300 frames");
            world.Step();
            var position = attacker.model!.Transform.Position;
            // Allows 1.3 units per frame at normal speed and 3.9 at triple speed.
            Assert.True(Vector3.Distance(position, last) < 1.3f * GameTime.CurrentTimeScaleRecord, $"{pair}: jumps from {last} to {position} in one frame");
            Assert.True(position.Y > -0.01f, $"{pair}: sinks into the ground, to {position}");
            last = position;
        }
        Assert.False(attacker.Appearance.IsActing);
    }

    /// <summary>
    /// Puts the rock at half the given distance, where Prepare puts the target for the same value.
    /// The box is 1 high, so its top carries a target placed at Y = 1.
    /// </summary>
    void AddRock(float distance)
    {
        var stone = new SceneObject("rock") { Layer = Layers.GetIndex("MovableObject1") };
        stone.Transform.Position = new Vector3(distance / 2, 0, 0);
        var box = stone.Add<BoxHDO>();
        (box.center, box.size) = (new Vector3(0, 0.5f, 0), new Vector3(2, 1, 2));
        battle.Fight.Terrain.AddBattleCollider(box);
    }
}
