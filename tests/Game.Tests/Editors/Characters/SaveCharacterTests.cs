/*
 * Checks what saving a character in the editor writes to the content sources, and what the game
 * then loads from them. A test writes its own character list, lets ContentSources.TakeUp bring it
 * in, selects a look in a ParamSystem, changes it and calls SaveSystem.Save. It then compares the
 * written text, the assets loaded again, or both. The sources must be taken up before a look is
 * selected, and a look is selected again to continue from its saved state. xUnit creates a new
 * instance for each test, so no world or workbench is shared between tests.
 */
using Kelto.AssetMenu;
using Kelto.Editors;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using RTE.CharacterEditor;

namespace Kelto.Tests;

public sealed class SaveCharacterTests : IDisposable
{
    /// <summary>
    /// Tests replace and compare exact parts of this text, so its spaces, attribute order and final
    /// line break matter. The XML comment shows whether a save keeps what it does not understand.
    /// The outfit gives the first heroine a second look, C_01_00001_02.
    /// </summary>
    const string Heroines = """
        <Characters>
          <!-- Two who fight alike. -->
          <Heroine number="1" figure="luo-hanting" fights="Short" right="sword" personality="Indifferent" outfit="snow"/>
          <Heroine number="7" figure="yin-baishuo" fights="Short" right="sword" personality="Indifferent"/>
        </Characters>

        """;

    /// <summary>
    /// The middle part of a key is the number from the list, and the last part is the skin: number
    /// 7 gives C_01_00007_01. Tests reach other skins by copying the record with another key.
    /// </summary>
    static readonly KnownLook luo = new("C_01_00001_01", "洛寒汀", "", ""), yin = new("C_01_00007_01", "殷白朔", "", "");

    readonly World world = new();
    /// <summary>
    /// The workbench starts with these files only, and each test adds its character list. The files
    /// for both ShortWeapon and SmallArms are needed because several tests change a character from
    /// one type to the other.
    /// </summary>
    readonly Workbench bench = new("animators/Fighter.xml", "animators/ShortWeapon.xml", "animators/battle.clips", "animators/pole.clips", "animators/right.clips", "animators/short.clips",
        "animators/Dorm.xml", "animators/DormIndifferent.xml", "animators/dorm.clips", "animators/indifferent.clips", "config/routes/ShortWeapon.json",
        "animators/SmallArms.xml", "animators/small.clips", "config/routes/SmallArms.json",
        "models/skeleton/figure.skeleton", "models/units/luo-hanting.xml", "models/units/luo-hanting_snow.xml", "models/units/yin-baishuo.xml",
            "models/units/bathrobe.xml", "models/weapons/sword.xml", "shaders/Character_SB.glsl", "audio/effects/struck_flesh.sound");

    /// <summary>
    /// The reverse of the order in which the fields are created: the world must outlive the
    /// workbench.
    /// </summary>
    public void Dispose()
    {
        bench.Dispose();
        world.Dispose();
    }

    /// <summary>A new effect belongs to one character only, although others use the same animator. Only the changes are written.</summary>
    [Fact]
    public void NewEffectBelongsToOneCharacterOnly() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        // Must exist before TakeUp, because the test loads it below as Spark.prefab.
        bench.Write("templates/effects/Spark.xml", "<Object/>\n");
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(luo));

        var attackKeys = Find(edited, "CloseAtk01_02");
        var lanes = attackKeys.Lanes(BattleFXMainType.NormalAttack);
        var hit = (EffectKey)Assert.Single(lanes[2].Keys);
        lanes[2].Remove(hit);
        // The lanes are fetched again after the removal, and the hit must still be there. The
        // expected file below therefore says nothing about it.
        Assert.Single(attackKeys.Lanes(BattleFXMainType.NormalAttack)[2].Keys);
        // The effect gets exactly the time of the hit. The saved file then contains time="hit"
        // instead of a number, so the effect stays tied to the hit.
        var newEffect = (EffectKey)lanes[1].Add(hit.time);
        newEffect.effect = await Assets.Load<SceneObject>("Spark.prefab");
        // The keys were changed directly in their lanes, so the ParamSystem must be told.
        edited.MarkChanged();
        Assert.True(edited.HasChanges);
        Assert.True(await SaveSystem.Save(edited));

        // The attribute for the new animator is the only difference in the list. The XML comment
        // and the other heroine must stay as they were, character for character.
        Assert.Equal(Heroines.Replace("outfit=\"snow\"", "outfit=\"snow\" animator=\"luo-hanting\""), bench.Read("characters/heroines.xml"));
        Assert.Equal("""
            <StateMachine like="ShortWeapon">
              <State name="CloseAtk01_02">
                <AttackMotionStateMachineBehaviour stateName="CloseAtk01_02">
                  <normalAttack>
                    <attackKeys time="hit" effect="Spark.prefab" bodyParts="RightHand" followType="PositionRotate"/>
                  </normalAttack>
                </AttackMotionStateMachineBehaviour>
              </State>
            </StateMachine>

            """, bench.Read("animators/luo-hanting.xml"));
        // The outfit has no animator of its own, so it shows the new effect too. The other heroine
        // still uses the common ShortWeapon animator and must not get it.
        Assert.Equal(["Spark.prefab"], await GetEffects("C_01_00001_01"));
        Assert.Equal(["Spark.prefab"], await GetEffects("C_01_00001_02"));
        Assert.Empty(await GetEffects(yin.Key));

        // Another character with the same weapon type can copy the events. The first character keeps her own.
        Assert.True(await edited.SetCurrentCharacter(yin));
        Assert.False(edited.HasChanges);
        await edited.CopyKeys(luo, KeyKind.Effect);
        Assert.True(await SaveSystem.Save(edited));
        // Both files inherit from ShortWeapon and add the same key, so their texts must be equal.
        // Comparing them also shows that the copy keeps time="hit".
        Assert.Equal(bench.Read("animators/luo-hanting.xml"), bench.Read("animators/yin-baishuo.xml"));

        Assert.True(await edited.SetCurrentCharacter(luo));
        var reloadedKeys = Find(edited, "CloseAtk01_02").Lanes(BattleFXMainType.NormalAttack)[1];
        // Removing the key from one character shows that the copy is independent: after this save,
        // only the second one still has the effect.
        reloadedKeys.Remove(Assert.Single(reloadedKeys.Keys));
        Assert.True(await SaveSystem.Save(edited));
        Assert.Empty(await GetEffects("C_01_00001_01"));
        Assert.Equal(["Spark.prefab"], await GetEffects(yin.Key));
    });

    /// <summary>A new skin is saved from another one. It contains only the differences, and the other skin does not change.</summary>
    [Fact]
    public void NewSkinContainsOnlyDifferences() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
        // An empty name takes the weapon out of the hand. The saved line must say right=""
        // explicitly, because a missing attribute would mean the inherited sword.
        await edited.InstantiateWeapon("", isLeft: false);
        edited.CurrentBaseAM!.cylinderCollider.radius = 0.7f;
        edited.SetRoom();
        ((ShortWeaponRouteAssetMenu)edited.CurrentRouteAM!).shortWeaponConfig.weaponSpeedConfig.generalMoveSpeed = 20;
        edited.SetSoftness("Tail", 0.9f);
        // The second argument saves under a new key. The look that was selected, 02, is only the
        // starting point and must keep its values.
        Assert.True(await SaveSystem.Save(edited, "C_01_00001_03"));

        // The line names the figure of skin 02 and the four changed values. There is no animator
        // attribute, because no key of an animation was changed.
        Assert.Contains("""
                <Look key="C_01_00001_03" figure="luo-hanting_snow" right="" radius="0.7" route="luo-hanting_03" loose="Tail 0.9"/>
            """, bench.Read("characters/heroines.xml"));
        // Unlike an animator, a route is written as a complete file. It must equal the common
        // route except for the one changed speed.
        Assert.Equal(bench.Read("config/routes/ShortWeapon.json").Replace("\"generalMoveSpeed\": 10", "\"generalMoveSpeed\": 20"), bench.Read("config/routes/luo-hanting_03.json"));
        var (before, after) = (await Load("C_01_00001_02"), await Load("C_01_00001_03"));
        // The old skin still has the radius 0.5. This would fail if the editor had changed an
        // object that both skins share.
        Assert.Equal((0.5f, 0.7f), (before.baseAssetMenu!.cylinderCollider.radius, after.baseAssetMenu!.cylinderCollider.radius));
        Assert.Same(before.baseAssetMenu.basePrefab, after.baseAssetMenu.basePrefab);
        Assert.True(before.rightWeapon is not null && after.rightWeapon is null);
        // Keep the value before selecting the old skin again. That skin must then show another
        // softness, so the change has not leaked into the common figure.
        var softness = edited.GetSoftness("Tail");
        Assert.Equal(0.9f, softness);
        Assert.True(await edited.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
        Assert.NotEqual(softness, edited.GetSoftness("Tail"));
    });

    /// <summary>Skin 04 is saved from skin 03, and uses the animator that was made for 03.</summary>
    [Fact]
    public void ChangingOneSkinKeepsTheAnimatorOfAnother() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        var (edited, newSkin) = (new ParamSystem(new SceneObject("Place")), luo with { Key = "C_01_00001_03" });
        Assert.True(await edited.SetCurrentCharacter(luo));
        // Saves the first look with a sound as skin 03, which creates luo-hanting_03.xml.
        await AddSound(edited, 0.1f, newSkin.Key);
        Assert.True(await edited.SetCurrentCharacter(newSkin));
        // Nothing is changed before this save, so 04 gets no file of its own and refers to the
        // animator of 03. From here on, that file has two users.
        Assert.True(await SaveSystem.Save(edited, "C_01_00001_04"));
        // The reference for the rest of the test: each later save of 03 must leave this text
        // alone.
        var oldAnimator = bench.Read("animators/luo-hanting_03.xml");

        // A new change of 03 is written to a new file, because 04 uses the old one. If 03 gets another weapon type, both files stay.
        Assert.True(await edited.SetCurrentCharacter(newSkin));
        await AddSound(edited, 0.2f);
        Assert.Equal(oldAnimator, bench.Read("animators/luo-hanting_03.xml"));
        Assert.Contains("time=\"0.2\"", bench.Read("animators/luo-hanting_03-2.xml"));
        Assert.True(await edited.SetCurrentCharacter(newSkin));
        // The new type makes 03 leave its own animator. The file must stay nevertheless, or the
        // change back to the old type below would find nothing.
        await edited.CreateBattleAnimController(WeaponType.Small);
        Assert.True(await SaveSystem.Save(edited));
        Assert.Contains("time=\"0.2\"", bench.Read("animators/luo-hanting_03-2.xml"));
        Assert.Equal(oldAnimator, bench.Read("animators/luo-hanting_03.xml"));
        Assert.Equal("luo-hanting_03.controller", (await Load("C_01_00001_04")).baseAssetMenu!.battleAnimator!.Name);
        // With the old type, the skin gets its own animator back.
        Assert.True(await edited.SetCurrentCharacter(newSkin));
        await edited.CreateBattleAnimController(WeaponType.Short);
        Assert.True(await SaveSystem.Save(edited));
        // Expects the newer file, which contains both sounds, and not the first one or the common
        // ShortWeapon animator.
        Assert.Equal("luo-hanting_03-2.controller", (await Load(newSkin.Key)).baseAssetMenu!.battleAnimator!.Name);
        Assert.True(await SaveSystem.Delete(newSkin with { Key = "C_01_00001_04" }));
        // The kept file of 03 inherits from the old one.
        Assert.Equal(oldAnimator, bench.Read("animators/luo-hanting_03.xml"));
    });

    /// <summary>The companion has an animator and a route of her own, which her outfit uses until it gets another type.</summary>
    [Fact]
    public void OutfitGetsTheAnimatorAndRouteOfItsNewType() => world.Run(async () =>
    {
        // Both attributes name files, so those files must be written before TakeUp or it would
        // report errors. The animator adds nothing to ShortWeapon, and the route is a plain copy;
        // only their names tell them apart from the common ones.
        bench.Write("characters/heroines.xml", Heroines.Replace("outfit=\"snow\"", "outfit=\"snow\" animator=\"luo-hanting\" route=\"luo-hanting\""));
        bench.Write("animators/luo-hanting.xml", "<StateMachine like=\"ShortWeapon\"/>\n");
        bench.Write("config/routes/luo-hanting.json", bench.Read("config/routes/ShortWeapon.json"));
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
        await edited.CreateBattleAnimController(WeaponType.Small);
        Assert.True(await SaveSystem.Save(edited));
        var (first, outfit) = ((await Load(luo.Key)).baseAssetMenu!, (await Load("C_01_00001_02")).baseAssetMenu!);
        // The type of the outfit must not change the companion, whose line supplies the values
        // that the outfit inherits.
        Assert.Equal(("luo-hanting.controller", "luo-hanting"), (first.battleAnimator!.Name, first.routeAssetMenu!.Name));
        Assert.Equal(("SmallArms.controller", "SmallArms"), (outfit.battleAnimator!.Name, outfit.routeAssetMenu!.Name));
    });

    /// <summary>
    /// The same outfit is open in two tools. Both add sounds to the same animation and change other values. The outfit gets its own files with the first save, when
    /// both tools are already open.
    /// </summary>
    [Fact]
    public void TwoToolsKeepEachOthersChangesInEveryOrder() => world.Run(async () =>
    {
        // Taken before the character list is written, so the list counts as a new file in each
        // round and is deleted with the others.
        var before = bench.ReadAll();
        var results = new List<string>();
        // Three orders: first tool then second, second then first, and the first one in the middle
        // of the save of the second.
        foreach (var save in (Func<ParamSystem[], Task>[])[SaveInTurn, static tools => SaveInTurn([tools[1], tools[0]]), SaveDuringBake])
        {
            bench.Write("characters/heroines.xml", Heroines);
            Assert.Empty(await ContentSources.TakeUp());
            ParamSystem[] tools = [new(new SceneObject("First")), new(new SceneObject("Second"))];
            // Both tools load the outfit before either saves. Each therefore holds a state without
            // the changes of the other and could overwrite them.
            foreach (var tool in tools) Assert.True(await tool.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
            // The tools share files but no value. Both add a sound to CloseAtk01_02, at 0.125 and
            // 0.25, and each changes another number of the same route. So the saves can be merged
            // without a question.
            FindSounds(tools[0], "CloseAtk01_02").Add(0.125f);
            FindSounds(tools[0], "Stand01").Add(0.375f);
            ((ShortWeaponRouteAssetMenu)tools[0].CurrentRouteAM!).shortWeaponConfig.weaponLength = 0.75f;
            tools[0].SetSoftness("Tail", 0.9f);
            FindSounds(tools[1], "CloseAtk01_02").Add(0.25f);
            ((ShortWeaponRouteAssetMenu)tools[1].CurrentRouteAM!).shortWeaponConfig.closeRangeOccurDis = 4.5f;
            await tools[1].InstantiateWeapon("", isLeft: false);
            foreach (var tool in tools) tool.MarkChanged();
            await save(tools);
            // A path that did not exist before gives null here, so new files are found as well as
            // changed ones.
            var files = bench.ReadAll().Where(file => before.GetValueOrDefault(file.Key) != file.Value).OrderBy(static file => file.Key).ToArray();
            // The second save must extend the files that the first one made. Another name in this
            // list would mean that the tools had split the outfit into two versions.
            Assert.Equal(["animators/luo-hanting_02.xml", "characters/heroines.xml", "config/routes/luo-hanting_02.json"], files.Select(static file => file.Key));
            // The order of elements and attributes depends on which tool was first.
            results.Add(string.Join(' ', files.SelectMany(static file => file.Value.Replace("/>", " />").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).Order()));
            foreach (var change in (string[])["time=\"0.125\"", "time=\"0.375\"", "time=\"0.25\"", "0.75", "4.5", "right=\"\"", "loose=\"Tail"]) Assert.Contains(change, results[^1]);
            // All these files are new since the beginning, so deleting them restores the initial
            // state for the next order.
            foreach (var (path, _) in files) bench.Delete(path);
        }
        // The words of all files are sorted, so equal results mean equal content in any order of
        // elements and attributes.
        Assert.Single(results.Distinct());

        static async Task SaveInTurn(ParamSystem[] tools)
        {
            foreach (var tool in tools) await Save(tool);
        }

        // The first tool runs in another process. It saves when the baker has already read the sources for the second one.
        async Task SaveDuringBake(ParamSystem[] tools)
        {
            var old = bench.ReadAll();
            // Save once to learn what the first tool writes, then undo it on the disk and take up
            // the old state. The recorded texts can then appear at a chosen moment, as if from
            // another process.
            await Save(tools[0]);
            var saved = bench.ReadAll().Where(file => old.GetValueOrDefault(file.Key) != file.Value).ToArray();
            foreach (var (path, _) in saved) bench.Delete(path);
            bench.Write("characters/heroines.xml", Heroines);
            Assert.Empty(await ContentSources.TakeUp());
            // A change that the content has not yet taken up when the save of the second tool
            // begins. It is deleted afterwards so that it does not count as a result.
            bench.Write("templates/effects/Spark.xml", "<Object/>\n");
            Content.Changed += SaveFirst;
            await Save(tools[1]);
            bench.Delete("templates/effects/Spark.xml");

            void SaveFirst()
            {
                // Unsubscribe first, so that the files are written only once. A later change would
                // otherwise overwrite the merged result with the state of the first tool alone.
                Content.Changed -= SaveFirst;
                foreach (var (path, text) in saved) bench.Write(path, text);
            }
        }

        static async Task Save(ParamSystem tool)
        {
            Assert.True(await SaveSystem.Save(tool));
            // Checks that the tools did not ask: their changes do not concern the same value.
            Assert.False(Questions.AreOpen);
        }
    });

    /// <summary>Another author has broken an animator. The game must show each save of this one, or the next save would lose the previous changes.</summary>
    [Fact]
    public void ErrorInAnotherAnimatorDoesNotStopTheAuthor() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        // The element is never closed. The file is written after TakeUp, so the content was
        // correct at first and the error meets the author while saving.
        bench.Write("animators/broken.xml", "<StateMachine>");
        var edited = new ParamSystem(new SceneObject("Place"));
        foreach (var time in (float[])[0.125f, 0.25f])
        {
            // The second round starts from what the game shows after the first save. If that were
            // still the old state, its save would lose the sound at 0.125.
            Assert.True(await edited.SetCurrentCharacter(luo));
            FindSounds(edited, "CloseAtk01_02").Add(time);
            edited.MarkChanged();
            // Do not await yet. The save waits for an answer to its question, which the next line
            // gives.
            var saving = SaveSystem.Save(edited);
            await InputFeed.Tap("Sheet/Yes");
            Assert.True(await saving);
        }
        Assert.True(await edited.SetCurrentCharacter(luo));
        Assert.Equal([0.125f, 0.25f], FindSounds(edited, "CloseAtk01_02").Keys.Select(static key => key.time));
    });

    /// <summary>Two tools change the same facial expression. The second tool asks, and then replaces nothing else.</summary>
    [Fact]
    public void OnlyChangesOfTheSameValueAreReplacedAfterAQuestion() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        ParamSystem[] tools = [new(new SceneObject("First")), new(new SceneObject("Second"))];
        Assert.True(await tools[0].SetCurrentCharacter(luo));
        // Creates the common starting point: an animator that already has a face at 0.125. Both
        // tools load it below before they change anything.
        SetFace(tools[0], 0.125f, FaceExpressionBattle.Face2);
        Assert.True(await SaveSystem.Save(tools[0]));
        foreach (var tool in tools) Assert.True(await tool.SetCurrentCharacter(luo));
        SetFace(tools[0], 0.125f, FaceExpressionBattle.Face3);
        SetFace(tools[0], 0.25f, FaceExpressionBattle.Face4);
        // Only the face at 0.125 is disputed: Face3 in the first tool, Face5 here. The second tool
        // does not know the new face at 0.25.
        SetFace(tools[1], 0.125f, FaceExpressionBattle.Face5);
        Assert.True(await SaveSystem.Save(tools[0]));
        var saved = bench.Read("animators/luo-hanting.xml");

        var refused = SaveSystem.Save(tools[1]);
        await InputFeed.Tap("Sheet/No");
        Assert.False(await refused);
        // After "No", nothing is written, and the tool still has its changes for the second
        // attempt.
        Assert.Equal(saved, bench.Read("animators/luo-hanting.xml"));
        var accepted = SaveSystem.Save(tools[1]);
        await InputFeed.Tap("Sheet/Yes");
        Assert.True(await accepted);
        Assert.True(await tools[0].SetCurrentCharacter(luo));
        // The answer "Yes" replaces Face3 with Face5 but keeps the face at 0.25. Skip passes over
        // the first key of the lane, which this test did not add.
        Assert.Equal([(0.125f, FaceExpressionBattle.Face5), (0.25f, FaceExpressionBattle.Face4)],
            FindLane(tools[0], "CloseAtk01_02", KeyKind.Face).Keys.Skip(1).Cast<FaceKey>().Select(static key => (key.time, key.faceExpression)));

        static void SetFace(ParamSystem edited, float time, FaceExpressionBattle face)
        {
            // Change the key at this time if there is one, because a second key at the same time
            // would not be a conflict of values. The times are exact binary fractions, so
            // comparing them for equality works.
            var faces = FindLane(edited, "CloseAtk01_02", KeyKind.Face);
            ((FaceKey)(faces.Keys.FirstOrDefault(key => key.time == time) ?? faces.Add(time))).faceExpression = face;
            edited.MarkChanged();
        }
    });

    /// <summary>The author tries other values and selects the saved ones again. The companion must not lose the animator and the route that were made for her.</summary>
    [Fact]
    public void ReturningToTheSavedValuesChangesNothing() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines.Replace("outfit=\"snow\"", "outfit=\"snow\" animator=\"luo-hanting\" route=\"luo-hanting\""));
        bench.Write("animators/luo-hanting.xml", "<StateMachine like=\"ShortWeapon\"/>\n");
        bench.Write("config/routes/luo-hanting.json", bench.Read("config/routes/ShortWeapon.json"));
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
        // Read before the first change, because the test must later set exactly this value again.
        var softness = edited.GetSoftness("Tail");
        await edited.CreateBattleAnimController(WeaponType.Small);
        await edited.InstantiateWeapon("", isLeft: false);
        await edited.PutOn("luo-hanting");
        edited.SetSoftness("Tail", 0.9f);
        Assert.True(edited.HasChanges);

        await edited.CreateBattleAnimController(WeaponType.Short);
        await edited.InstantiateWeapon("sword", isLeft: false);
        await edited.PutOn("luo-hanting_snow");
        edited.SetSoftness("Tail", softness);
        // HasChanges must compare with the saved values. A flag that each edit sets would still be
        // true here.
        Assert.False(edited.HasChanges);
        // The type Short alone would also fit the common ShortWeapon files. Returning to it must
        // select the ones that this character had.
        Assert.Equal(("luo-hanting.controller", "luo-hanting"), (edited.CurrentAnimator!.Name, edited.CurrentRouteAM!.Name));
    });

    /// <summary>The animator of the outfit continues that of the companion, which therefore stays.</summary>
    [Fact]
    public void OutfitWithItsOwnKeysKeepsItsTypeWhenTheCompanionGetsAnother() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        // The order matters: the animator of the companion must exist first, so that the one of
        // the outfit inherits from it.
        foreach (var skin in (KnownLook[])[luo, luo with { Key = "C_01_00001_02" }])
        {
            Assert.True(await edited.SetCurrentCharacter(skin));
            await AddSound(edited, 0.1f);
        }
        Assert.True(await edited.SetCurrentCharacter(luo));
        await edited.CreateBattleAnimController(WeaponType.Small);
        Assert.True(await SaveSystem.Save(edited));
        var (first, outfit) = ((await Load(luo.Key)).baseAssetMenu!, (await Load("C_01_00001_02")).baseAssetMenu!);
        Assert.Equal(("SmallArms.controller", "SmallArms"), (first.battleAnimator!.Name, first.routeAssetMenu!.Name));
        // The outfit keeps the route of its old type as well. An animator for short weapons with
        // the route for small arms would not fit together.
        Assert.Equal(("luo-hanting_02.controller", "ShortWeapon"), (outfit.battleAnimator!.Name, outfit.routeAssetMenu!.Name));
    });

    /// <summary>All home skins of a character share one personality. Deleting the new skin restores the original file.</summary>
    [Fact]
    public void HomeSkinsShareOnePersonality() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        var (edited, atHome) = (new ParamSystem(new SceneObject("Place")), luo with { Key = "C_04_00001_01" });
        // Switches from battle to home before the character is selected, because her key C_04
        // belongs to a look at home.
        edited.SetupCurrentRTAnimator(isBattle: false);
        Assert.True(await edited.SetCurrentCharacter(atHome));
        Assert.Equal(["luo-hanting", "luo-hanting_bath", "luo-hanting_snow"], edited.FindDresses());
        // This is the personality that the list already gives her. The expected line below
        // therefore contains only the figure.
        await edited.CreateDormAnimController(Personality.Indifferent);
        await edited.PutOn("luo-hanting_snow");
        Assert.True(await SaveSystem.Save(edited, "C_04_00001_03"));
        Assert.Contains("""
                <Look key="C_04_00001_03" figure="luo-hanting_snow"/>
            """, bench.Read("characters/heroines.xml"));
        var (before, after) = ((await Load(atHome.Key)).baseAssetMenu!, (await Load("C_04_00001_03")).baseAssetMenu!);
        Assert.Equal(("luo-hanting.prefab", "luo-hanting_snow.prefab"), (Assets.GetKey(before.basePrefab), Assets.GetKey(after.basePrefab)));
        Assert.Same(before.dormAnimator, after.dormAnimator);

        // These two looks come from the line of the heroine itself, so deleting them is refused.
        // Only the look that was added as its own element can go.
        Assert.False(await SaveSystem.Delete(atHome));
        Assert.False(await SaveSystem.Delete(luo));
        Assert.True(await SaveSystem.Delete(atHome with { Key = "C_04_00001_03" }));
        // The whole text must return, including the short form of the element, which had to be
        // opened to hold the new look.
        Assert.Equal(Heroines, bench.Read("characters/heroines.xml"));
    });

    /// <summary>
    /// A character that has drawings but is in no list gets a line in the list when the author saves her weapon type. A match server can read her data.
    /// </summary>
    [Fact]
    public void NewCharacterGetsTheNextNumber() => world.Run(async () =>
    {
        // Removes the whole line with its line break. The model of this figure stays in the
        // workbench, which makes her a newcomer.
        bench.Write("characters/heroines.xml", Heroines.Replace("""  <Heroine number="7" figure="yin-baishuo" fights="Short" right="sword" personality="Indifferent"/>""" + "\n", ""));
        Assert.Empty(await ContentSources.TakeUp());
        var newCharacter = Assert.Single(CharacterLine.FindNewcomers());
        // Only number 1 is left in the list, so she gets 2 and not her former 7.
        Assert.Equal("C_01_00002_01", newCharacter.Key);
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(newCharacter));
        Assert.Null(edited.CurrentAnimator);
        await edited.CreateBattleAnimController(WeaponType.Short);
        // No other character in this file has this personality.
        edited.Said["personality"] = "Indifferent";
        Assert.True(await SaveSystem.Save(edited));
        // No weapon was selected, so the line has no attribute for one. Fights and personality are
        // the values set above.
        Assert.Contains("""
              <Heroine number="2" figure="yin-baishuo" fights="Short" personality="Indifferent"/>
            """, bench.Read("characters/heroines.xml"));
        Assert.Empty(CharacterLine.FindNewcomers());

        var record = (await Load(newCharacter.Key)).baseAssetMenu!;
        DuelCharacter.AssetMenuToJson(record, "fighter");
        // The same record is written again without a route. That file has no Config, and its
        // weaponType is 10 instead of 4.
        record.routeAssetMenu = null;
        DuelCharacter.AssetMenuToJson(record, "chief");
        Assert.Equal("4 0.6", $"{ReadDuel("fighter")["weaponType"]} {ReadDuel("fighter")["Config"]!["weaponLength"]}");
        // The comparison includes the order of the properties and fails if another one is added.
        Assert.Equal(["pedalWallConfig", "weaponHeightConfig", "weaponSpeedConfig", "pedalWallOccurDis", "closeRangeOccurDis", "closeRangeConfig", "weaponLength"],
            ((JObject)ReadDuel("fighter")["Config"]!).Properties().Select(static value => value.Name));
        Assert.Equal("""{"weaponType":10,"cylinderCollider":{"center":{"x":0.0,"y":0.75,"z":0.0},"radius":0.5,"height":1.5}}""", ReadDuel("chief").ToString(Formatting.None));

        static JObject ReadDuel(string name) => JObject.Parse(File.ReadAllText($"{Tools.GetPVPJsonFolderPath("Character")}{name}.json"));
    });

    /// <summary>
    /// Without a new key, the change is saved to the selected look itself; with one, it becomes a
    /// new skin. The caller must select a look that has an animator first.
    /// </summary>
    static async Task AddSound(ParamSystem edited, float time, string? newKey = null)
    {
        FindSounds(edited, "CloseAtk01_02").Add(time);
        edited.MarkChanged();
        Assert.True(await SaveSystem.Save(edited, newKey));
    }

    static KeyLane FindSounds(ParamSystem edited, string animationName) => FindLane(edited, animationName, KeyKind.Sound);

    /// <summary>
    /// Finds the lane by its kind, so that these tests do not depend on its position. It throws if
    /// the group has no such lane.
    /// </summary>
    static KeyLane FindLane(ParamSystem edited, string animationName, KeyKind kind) => Find(edited, animationName).Lanes(BattleFXMainType.General).First(lane => lane.Kind == kind);

    /// <summary>
    /// Reads the animator that is being edited, including unsaved changes. Load below gets the
    /// state that the game has after a save.
    /// </summary>
    static MotionKeys Find(ParamSystem edited, string animationName) => edited.GetKeys(edited.CurrentAnimator!.Layers[0].Find(animationName)!);

    static async Task<CharacterCompleteAssetMenu> Load(string key) => (await Assets.Load<CharacterCompleteAssetMenu>(key))!;

    /// <summary>
    /// Uses the loaded asset and not the editor, so it shows what a battle would play. An attack
    /// without normal keys counts as one without effects.
    /// </summary>
    static async Task<IEnumerable<string?>> GetEffects(string key)
    {
        var attackState = (await Load(key)).baseAssetMenu!.battleAnimator!.Layers[0].Find("CloseAtk01_02")!;
        return attackState.Behaviours.OfType<AttackMotionStateMachineBehaviour>().SelectMany(static attack => attack.normalAttack?.attackKeys ?? []).Select(static effectKey => Assets.GetKey(effectKey.effect));
    }
}
