/*
 * Checks that an attack runs as AttackPreview predicted it: animations, path, landing position and
 * targets. The constructor loads an arena and two enemies into one preview, and each test then
 * runs one or more attacks on it. A test chooses the attacker with Attack, sets start, landing and
 * enemy positions, toggles targets, calls Predict if it needs the forecast, and then Run. Run only
 * starts the attack: frames pass through world.Step, called directly or by PlayToEnd, until
 * IsRunning is false. Asynchronous loading goes through world.Run.
 */
using Kelto.BattleScene;
using Kelto.Editors;

namespace Kelto.Tests;

/// <summary>Previews of attacks without a battle, in an arena with boulders on which units can stand.</summary>
public sealed class AttackPreviewTests : IDisposable
{
    /// <summary>
    /// The order matters: AttackEndsWithInvalidRouteValues leaves out the last entry with [..^1].
    /// </summary>
    static readonly string[] skins = ["C_01_00001_01", "C_01_00002_01", "C_01_00003_01", "C_01_00004_01", "C_01_00005_01", "C_03_00012_01"];

    readonly World world = new();
    readonly AttackPreview preview = new();
    readonly CharacterFactory factory = new();
    /// <summary>
    /// Assigned in the asynchronous part of the constructor, which the compiler cannot follow,
    /// hence null!. A test that removes smallEnemy must assign a new one before the next attack.
    /// </summary>
    Character smallEnemy = null!, boss = null!;

    public AttackPreviewTests()
    {
        GameContent.Open();
        // The tests use both enemies immediately, so loading has to be complete when the
        // constructor returns.
        world.Run(async () =>
        {
            await AttackPreview.Load();
            new SceneObject("Lighting").Add<BattleMapSetting>();
            preview.Enter(new BattleSceneData((await Assets.Load<AssetMenu.CompletedBSAssetMenu>("arena_creek.asset"))!));
            smallEnemy = await AddEnemy("C_02_00007_01", new Vector3(2, 0, 0));
            boss = await AddEnemy("C_03_00012_01", new Vector3(4, 0, -2));
        });
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// For each weapon type, the attack must play the predicted animations and end at the landing position: near and far targets, on and behind boulders.
    /// </summary>
    [Fact]
    public void AttackPlaysPredictedAnimationsAndLands()
    {
        (string, Vector3 Start, Vector3 Foe, Vector3 Landing)[] places =
        [
            ("far", new(-3, 0, 0), new(2, 0, 0), new(-1, 0, -1)),
            ("near", new(-3, 0, 0), new(-1.3f, 0, 0), new(-2.5f, 0, 0)),
            ("beyond", new(-3, 0, 0), new(0, 0, 0), new(3, 0, 0.5f)),
            ("on a rock", new(0.8f, 0, 0), new(4.1f, 1, -3.5f), new(1.8f, 0, -2)),
            ("up a wall", new(-1.5f, 0, 3.7f), new(0, 2, 3.7f), new(-2, 0, 2)),
            ("behind a rock", new(4.1f, 0, 0), new(4.1f, 0, -6), new(4.1f, 1, -3.5f)),
            ("out of reach", new(-7, 0, 5), new(7, 0, -3), new(-7, 0, 5)),
        ];
        foreach (var skin in skins)
        {
            Attack(skin);
            foreach (var (name, start, enemyPosition, landing) in places)
                foreach (var target in (Character[])[smallEnemy, boss])
                {
                    var course = $"{preview.Attacker!.WeaponType} against {target.Name}, {name}";
                    (preview.Start, preview.Landing, smallEnemy.Position, boss.Position) = (start, landing, new Vector3(6, 0, 6), new Vector3(-6, 0, -6));
                    // Both enemies were just put in opposite corners, so the one that is not the
                    // target stays out of the way.
                    target.Position = enemyPosition;
                    // Toggle removes a unit that is already a target, and daggers keep several, so
                    // targets of the previous round must go first.
                    preview.ClearTargets();
                    preview.Toggle(target);
                    preview.Predict();
                    // Copied before Run, so the comparison uses the forecast even if the attack
                    // changes Motions.
                    string[] predictedAnimations = [.. preview.Motions];
                    Assert.True(preview.Run(isWeaponSkill: true), course);
                    // PlayToEnd plays the whole attack here, so the position check must come after
                    // it. Assert.Equal takes no message, so both strings start with the course to
                    // show which case failed.
                    Assert.Equal($"{course}: {string.Join(' ', predictedAnimations)}", $"{course}: {string.Join(' ', PlayToEnd(course))}");
                    // HorsePython returns to its start instead of the landing: in "far" it ends at
                    // (-3, 0, 0), not at (-1, 0, -1).
                    var end = preview.Attacker.WeaponType == WeaponType.HorsePython ? start : landing;
                    Assert.True(Vector3.Distance(end, preview.Attacker.model!.Transform.Position) < 0.01f, course);
                }
        }
    }

    /// <summary>Another unit is between the attacker and the target. The attacker must run around it on the displayed path.</summary>
    [Fact]
    public void AttackerFollowsThePathThatIsShown()
    {
        foreach (var skin in (string[])["C_01_00001_01", "C_01_00004_01"])
        {
            Attack(skin);
            (preview.Start, preview.Landing, smallEnemy.Position, boss.Position) = (new(-3, 0, 0), new(-1, 0, -1), new(2.5f, 0, 0), new(-0.3f, 0, 0.1f));
            preview.ClearTargets();
            preview.Toggle(smallEnemy);
            preview.Predict();
            // WayThere holds several lines of points; they are joined in order, so the last point
            // is where the run ends.
            Vector3[] path = [.. preview.WayThere.SelectMany(static line => line)];
            // The direct line from (-3, 0, 0) to (2.5, 0, 0) passes 0.1 from the boss at (-0.3, 0,
            // 0.1), so only a detour can keep 0.9 away.
            Assert.All(path, point => Assert.True(Vector3.Distance(point, boss.Position) > 0.9f));
            Assert.True(preview.Run());
            while (Vector3.Distance(preview.Attacker!.model!.Transform.Position, path[^1]) > 0.1f)
            {
                world.Step();
                // Measures to the nearest point, not to the line between points. The path
                // therefore needs dense points: halfway across a gap of more than 0.2, even an
                // exact runner would fail.
                Assert.InRange(path.Min(point => Vector3.Distance(point, preview.Attacker.model.Transform.Position)), 0, 0.1f);
            }
            // The loop ends at the last path point, where the attack can still be running. Stop
            // ends it before the next attacker is set.
            preview.Stop();
        }
    }

    /// <summary>Only daggers can attack several targets. A target that was thrown must be back at its position for the next attack.</summary>
    [Fact]
    public void NumberOfTargetsDependsOnWeapon()
    {
        Attack("C_01_00005_01");
        (preview.Start, preview.Landing) = (new Vector3(-3, 0, 0), new Vector3(-3, 0, 1));
        preview.Toggle(smallEnemy);
        preview.Toggle(boss);
        preview.Predict();
        string[] predictedAnimations = [.. preview.Motions];
        Assert.True(preview.Run());
        // A second Run during an attack must be refused and must not disturb the first, whose full
        // list of animations is compared next.
        Assert.False(preview.Run());
        Assert.Equal(predictedAnimations, PlayToEnd("one after the other"));
        Assert.Contains("Move_05", predictedAnimations);
        preview.Toggle(boss);
        Assert.Equal([smallEnemy], preview.Targets);

        // With one target allowed, a newly toggled unit replaces the earlier one: boss, then
        // smallEnemy, leaves only smallEnemy.
        Attack("C_01_00003_01");
        preview.Toggle(boss);
        preview.Toggle(smallEnemy);
        Assert.Equal([smallEnemy], preview.Targets);
        var place = smallEnemy.Position;
        preview.Run();
        PlayToEnd("thrown");
        Assert.True(Vector3.Distance(place, smallEnemy.model!.Transform.Position) > 0.5f);
        // After the attack the model still lies more than 0.5 from its place. Predict must put it
        // back, exactly and without a further frame.
        preview.Predict();
        Assert.Equal(place, smallEnemy.model!.Transform.Position);
    }

    /// <summary>The attack must end without an error when something that it needs is removed.</summary>
    [Theory]
    [InlineData("another attacker")]
    [InlineData("no attacker")]
    [InlineData("no target")]
    [InlineData("no arena")]
    [InlineData("no model")]
    public void AttackEndsWhenItsObjectsAreRemoved(string change)
    {
        // The removal comes at three moments of the attack, each with a newly loaded attacker.
        foreach (var frames in (int[])[5, 45, 75])
        {
            Attack("C_01_00003_01");
            // Kept here because preview.Attacker can be null or another character after the
            // change.
            var model = preview.Attacker!.model!;
            preview.ClearTargets();
            preview.Toggle(smallEnemy);
            Assert.True(preview.Run());
            world.Step(frames);
            if (change == "another attacker") Attack("C_01_00001_01");
            else if (change == "no attacker") preview.RemoveAttacker();
            else if (change == "no target") preview.RemoveFoe(smallEnemy);
            else if (change == "no arena") preview.Enter(null);
            else model.CharacterGameObject.DestroyNow();
            // No frame passes between the change and this check, so IsRunning must be false at
            // once.
            Assert.False(preview.IsRunning);
            model.CharacterGameObject.OrNull()?.DestroyNow();
            // Gives work left over from the ended attack 60 frames in which an error would show.
            world.Step(60);
            // Further rounds need an arena, so this case ends after the round with 5 frames.
            if (change == "no arena") return;
            // The next round toggles smallEnemy again, so the removed one is replaced at its first
            // position.
            if (change == "no target") world.Run(async () => smallEnemy = await AddEnemy("C_02_00007_01", new Vector3(2, 0, 0)));
        }
    }

    [Fact]
    public void EnemyCanBeRemovedWhileItIsLoading()
    {
        // Clears the enemies after 0 to 7 frames of loading, to hit different stages of it. The
        // load is then awaited to its end, which also brings up its exceptions, and it must not
        // add the enemy afterwards.
        for (var frames = 0; frames < 8; frames++)
        {
            var enemyTask = AddEnemy("C_02_00007_01", Vector3.Zero);
            world.Step(frames);
            preview.ClearFoes();
            world.Run(() => enemyTask);
        }
        world.Step(3);
        Assert.Empty(preview.Foes);
    }

    /// <summary>Invalid values that an author can leave in a file by mistake. They are set in all fields of the attacker's route.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void AttackEndsWithInvalidRouteValues(float value)
    {
        // Each weapon attacks a target on the ground and one at height 2, so that different kinds
        // of route meet the invalid values.
        foreach (var skin in skins[..^1])
            foreach (var (enemyPosition, landing) in ((Vector3, Vector3)[])[(new(2, 0, 0), new(-1, 0, -1)), (new(0, 2, 3.7f), new(-2, 0, 2))])
            {
                Attack(skin, value);
                (preview.Start, preview.Landing, smallEnemy.Position) = (new Vector3(-1.5f, 0, 3.7f), landing, enemyPosition);
                preview.ClearTargets();
                preview.Toggle(smallEnemy);
                Assert.True(preview.Run());
                // The played names do not matter here; the test relies on the limit of frames in
                // PlayToEnd.
                PlayToEnd($"{preview.Attacker!.WeaponType} with {value}");
            }
    }

    /// <param name="routeValue">Replaces all numbers of the attacker's route; null keeps them.</param>
    void Attack(string skin, float? routeValue = null) => world.Run(async () =>
    {
        var asset = (await factory.LoadCharacterCompleteAsset(skin))!;
        if (routeValue is { } value)
        {
            // The asset and its base record are copied before the changed route is put in, so the
            // loaded asset keeps its own route.
            asset = RecordCopy.Of(asset);
            asset.baseAssetMenu = RecordCopy.Of(asset.baseAssetMenu!);
            asset.baseAssetMenu.routeAssetMenu = (AssetMenu.CharacterRouteAssetMenu)RecordCopy.Of((object)asset.baseAssetMenu.routeAssetMenu!);
            SetAll(asset.baseAssetMenu.routeAssetMenu, value);
        }
        var model = factory.CreateCharacterModel(asset, "Attacker", true)!;
        model.SetBattleAnimator(asset);
        await preview.SetAttacker(model, asset);
    });

    /// <summary>
    /// Sets public float fields and descends into fields whose type name ends with "Config" or is
    /// KnockUpToRepel. Other types keep their values, so a nested type with a different name must
    /// be added to the condition. A nested record must not be null, because GetType is called on
    /// it.
    /// </summary>
    static void SetAll(object record, float value)
    {
        foreach (var field in record.GetType().GetFields())
            if (field.FieldType == typeof(float)) field.SetValue(record, value);
            else if (field.FieldType.Name.EndsWith("Config") || field.FieldType == typeof(KnockUpToRepel)) SetAll(field.GetValue(record)!, value);
    }

    async Task<Character> AddEnemy(string skin, Vector3 position)
        => (await preview.AddFoe((await factory.LoadCharacterCompleteAsset(skin))!, position, Quaternion.Identity))!;

    /// <summary>Plays the attack to its end. Returns the names of the played animations.</summary>
    List<string> PlayToEnd(string course)
    {
        var played = new List<string>();
        for (var frame = 0; preview.IsRunning; frame++)
        {
            Assert.True(frame < 1200, $"{course} does not end");
            world.Step();
            // Read once after each frame. Standing states are skipped and repeats are merged:
            // Stand, Move_05, Move_05, Stand gives one Move_05. The same animation before and
            // after a standing state therefore also counts once.
            var state = preview.Attacker!.model!.Animator!.State().Name;
            if (!state.StartsWith("Stand", StringComparison.Ordinal) && played.LastOrDefault() != state) played.Add(state);
        }
        return played;
    }
}
