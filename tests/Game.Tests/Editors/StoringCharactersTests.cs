/*
 * Checks that editing one character writes only what sets her apart from those she shares files
 * with. Each test writes heroines.xml into the bench and lets ContentSources take it up, selects a
 * look in a ParamSystem, edits it, and saves through SaveSystem. The result is checked twice: as
 * text in the bench, and as the assets that Load and SparksOf get from the game. The content must
 * be taken up before a character is selected.
 */
using Kelto.AssetMenu;
using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

public sealed class StoringCharactersTests : IDisposable
{
    /// <summary>
    /// Both heroines fight with "Short" and so begin with the same animator, which makes an
    /// unwanted effect on the other one visible. The numbers return in the keys: 1 in
    /// C_01_00001_01, 7 in C_01_00007_01.
    /// </summary>
    const string Heroines = """
        <Characters>
          <!-- Two who fight alike. -->
          <Heroine number="1" figure="luo-hanting" fights="Short" right="sword" personality="Indifferent" outfit="snow"/>
          <Heroine number="7" figure="yin-baishuo" fights="Short" right="sword" personality="Indifferent"/>
        </Characters>

        """;

    static readonly KnownLook luo = new("C_01_00001_01", "洛寒汀", "", ""), yin = new("C_01_00007_01", "殷白朔", "", "");

    /// <summary>
    /// Field initializers run from top to bottom, so the world exists before the bench. Dispose
    /// goes the other way round.
    /// </summary>
    readonly World world = new();
    readonly Workbench bench = new("animators/Fighter.xml", "animators/ShortWeapon.xml", "animators/battle.clips", "animators/pole.clips", "animators/right.clips", "animators/short.clips",
        "animators/Dorm.xml", "animators/DormIndifferent.xml", "animators/dorm.clips", "animators/indifferent.clips", "config/routes/ShortWeapon.json",
        "models/skeleton/figure.skeleton", "models/units/luo-hanting.xml", "models/units/luo-hanting_snow.xml", "models/units/yin-baishuo.xml", "models/units/bathrobe.xml", "models/weapons/sword.xml", "shaders/Character_SB.glsl");

    public void Dispose()
    {
        bench.Dispose();
        world.Dispose();
    }

    /// <summary>What somebody gets for herself, nobody else has who fights alike; and only what has changed is written.</summary>
    [Fact]
    public void ANewSparkIsHersAlone() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        bench.Write("templates/effects/Spark.xml", "<Object/>\n");
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        Assert.True(await edited.SetCurrentCharacter(luo));

        var blow = Find(edited, "CloseAtk01_02");
        var lanes = blow.Lanes(BattleFXMainType.NormalAttack);
        // Lane 2 must hold exactly one key, the hit. The spark goes into lane 1 at the same time,
        // which is why the file below says time="hit" and not a number.
        var hit = (EffectKey)Assert.Single(lanes[2].Keys);
        var spark = (EffectKey)lanes[1].Add(hit.time);
        spark.effect = await Assets.Load<SceneObject>("Spark.prefab");
        edited.MarkChanged();
        Assert.True(edited.HasChanges);
        Assert.True(await SaveSystem.Save(edited));

        // Only the line of heroine 1 contains outfit="snow", so the expected text gains one
        // attribute there; the comment and the other heroine stay untouched.
        Assert.Equal(Heroines.Replace("outfit=\"snow\"", "outfit=\"snow\" animator=\"luo-hanting\""), bench.Read("characters/heroines.xml"));
        // The new animator refers to ShortWeapon and lists just the one state with the added key.
        // Everything else still comes from the shared file.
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
        Assert.Equal(["Spark.prefab"], await SparksOf("C_01_00001_01"));
        // Her second look has no animator of its own and shows the spark as well.
        Assert.Equal(["Spark.prefab"], await SparksOf("C_01_00001_02"));
        Assert.Empty(await SparksOf(yin.Key));

        // Whoever fights alike can take it over, and her own goes on where it was.
        Assert.True(await edited.SetCurrentCharacter(yin));
        // Selecting another character after a save must not count as a change.
        Assert.False(edited.HasChanges);
        await edited.CopyKeys(luo, KeyKind.Effect);
        Assert.True(await SaveSystem.Save(edited));
        // The copy gives the second heroine a file of her own with the same content, not a
        // reference to the first one's file. That is why the removal below does not reach her.
        Assert.Equal(bench.Read("animators/luo-hanting.xml"), bench.Read("animators/yin-baishuo.xml"));

        Assert.True(await edited.SetCurrentCharacter(luo));
        var again = Find(edited, "CloseAtk01_02").Lanes(BattleFXMainType.NormalAttack)[1];
        // Assert.Single returns the key that it has checked, so the same call supplies what is
        // removed.
        again.Remove(Assert.Single(again.Keys));
        Assert.True(await SaveSystem.Save(edited));
        Assert.Empty(await SparksOf("C_01_00001_01"));
        Assert.Equal(["Spark.prefab"], await SparksOf(yin.Key));
    });

    /// <summary>A further look begins like the one that it is made from, which stays as it was.</summary>
    [Fact]
    public void AnotherLookSaysOnlyWhatIsDifferent() => world.Run(async () =>
    {
        bench.Write("characters/heroines.xml", Heroines);
        Assert.Empty(await ContentSources.TakeUp());
        var edited = new ParamSystem(new SceneObject("Place"));
        // The edit starts from look 02, and the key given to Save makes it look 03.
        Assert.True(await edited.SetCurrentCharacter(luo with { Key = "C_01_00001_02" }));
        // An empty name takes the weapon out of the right hand. The saved look must say so with
        // right="", or it would inherit the sword.
        await edited.InstantiateWeapon("", isLeft: false);
        edited.CurrentBaseAM!.cylinderCollider.radius = 0.7f;
        edited.SetRoom();
        ((ShortWeaponRouteAssetMenu)edited.CurrentRouteAM!).shortWeaponConfig.weaponSpeedConfig.generalMoveSpeed = 20;
        edited.SetSoftness("Tail", 0.9f);
        Assert.True(await SaveSystem.Save(edited, "C_01_00001_03"));

        Assert.Contains("""
                <Look key="C_01_00001_03" figure="luo-hanting_snow" right="" radius="0.7" route="luo-hanting_03"/>
            """, bench.Read("characters/heroines.xml"));
        // The softness is written to the model luo-hanting.xml and not to the entry of the new
        // look.
        Assert.Contains("loose=\"Tail 0.9\"", bench.Read("models/units/luo-hanting.xml"));
        // The changed speed leads to a route file of its own, a copy of ShortWeapon.json with one
        // number replaced, 10 by 20.
        Assert.Equal(bench.Read("config/routes/ShortWeapon.json").Replace("\"generalMoveSpeed\": 10", "\"generalMoveSpeed\": 20"), bench.Read("config/routes/luo-hanting_03.json"));
        var (before, after) = (await Load("C_01_00001_02"), await Load("C_01_00001_03"));
        Assert.Equal((0.5f, 0.7f), (before.baseAssetMenu!.cylinderCollider.radius, after.baseAssetMenu!.cylinderCollider.radius));
        // Both looks must share one prefab, since the figure was not changed.
        Assert.Same(before.baseAssetMenu.basePrefab, after.baseAssetMenu.basePrefab);
        Assert.True(before.rightWeapon is not null && after.rightWeapon is null);
    });

    /// <summary>
    /// Searches the first layer only, and expects the motion to be there.
    /// </summary>
    static MotionKeys Find(ParamSystem edited, string motion) => edited.GetKeys(edited.CurrentAnimator!.Layers[0].Find(motion)!);

    static async Task<CharacterCompleteAssetMenu> Load(string key) => (await Assets.Load<CharacterCompleteAssetMenu>(key))!;

    /// <summary>
    /// Gives the keys of the effects in the normal attack of CloseAtk01_02. A missing attack or a
    /// missing list counts as no effects, so Assert.Empty also works for a character without any.
    /// </summary>
    static async Task<IEnumerable<string?>> SparksOf(string key)
    {
        var blow = (await Load(key)).baseAssetMenu!.battleAnimator!.Layers[0].Find("CloseAtk01_02")!;
        return blow.Behaviours.OfType<AttackMotionStateMachineBehaviour>().SelectMany(static attack => attack.normalAttack?.attackKeys ?? []).Select(static spark => Assets.KeyOf(spark.effect));
    }
}
