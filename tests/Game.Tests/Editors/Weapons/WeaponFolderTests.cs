/*
 * Checks how WeaponFolder names, stores and deletes weapon skins, working on a Workbench copy of a
 * few content files. The tests change files through the bench or WeaponFolder. After writing
 * through the bench they call ContentSources.TakeUp, which must return an empty result, before
 * they rely on the new content.
 */
using Kelto.AssetMenu;
using Kelto.Editors;

namespace Kelto.Tests;

public sealed class WeaponFolderTests : IDisposable
{
    readonly World world = new();
    /// <summary>
    /// Only these files exist in the copy. Exactly one weapon material and one weapon effect are
    /// expected among them, which lets the tests pick each with Assert.Single. Adding another of
    /// either kind breaks those calls.
    /// </summary>
    readonly Workbench bench = new("animators/Fighter.xml", "animators/ShortWeapon.xml", "animators/battle.clips", "animators/pole.clips", "animators/right.clips", "animators/short.clips",
        "animators/Dorm.xml", "animators/DormIndifferent.xml", "animators/dorm.clips", "animators/indifferent.clips", "config/routes/ShortWeapon.json",
        "models/skeleton/figure.skeleton", "models/units/luo-hanting.xml", "models/units/bathrobe.xml", "models/weapons/sword.xml", "shaders/Character_SB.glsl", "audio/effects/struck_flesh.sound",
        "materials/weapons/blade_jade.txt", "templates/effects/weapons/WeaponEmbers.xml");

    public void Dispose()
    {
        bench.Dispose();
        world.Dispose();
    }

    /// <summary>Saves a new skin of a sword. A character can use it in battles.</summary>
    [Fact]
    public void NewSkinIsUsedInBattles() => world.Run(async () =>
    {
        // The plain sword serves as the template for the skin. The copy has no skin yet, so
        // NameNext gives "sword_01", the name that the heroine's entry below refers to.
        var record = (await WeaponFolder.Load("sword"))!;
        record.weaponMaterials = Assert.Single(await WeaponFolder.LoadMaterials());
        record.effect = Assert.Single(await WeaponFolder.LoadEffects());
        Assert.True(await WeaponFolder.Store(WeaponFolder.NameNext("sword"), record));
        bench.Write("characters/heroines.xml", """<Characters><Heroine number="1" figure="luo-hanting" fights="Short" right="sword_01" personality="Indifferent"/></Characters>""");
        Assert.Empty(await ContentSources.TakeUp());

        var character = await Assets.Load<CharacterCompleteAssetMenu>("C_01_00001_01");
        var model = new CharacterFactory().CreateCharacterModel(character, "Her", isAnimatorOn: false)!;
        Assert.Equal(("sword_01", "blade_jade.mat"), (WeaponFolder.NameOf(character!.rightWeapon), model.RightWeaponRenderer!.Material!.Name));
        Assert.NotNull(model.RightWeaponGameObject!.Child("Root/loc_E_Weapon/WeaponEmbers(Clone)"));
    });

    /// <summary>A skin that was changed outside the tool is only replaced after a question.</summary>
    [Fact]
    public void SavedSkinKeepsOtherChanges() => world.Run(async () =>
    {
        const string file = "config/weapons/sword_01.json", changed = """{"weaponBaseAssetMenu": {"basePrefab": "sword.prefab"}, "effect": "WeaponEmbers.prefab"}""";
        bench.Write(file, """{"weaponBaseAssetMenu": {"basePrefab": "sword.prefab"}}""");
        Assert.Empty(await ContentSources.TakeUp());
        var opened = (await WeaponFolder.Load("sword_01"))!;
        // The changes go into a copy, so that opened still holds what was read from the file.
        // Store receives both.
        var record = RecordCopy.Of(opened);
        record.weaponMaterials = Assert.Single(await WeaponFolder.LoadMaterials());
        // The file now differs from the opened record, which is what must make Store ask.
        bench.Write(file, changed);
        Assert.Empty(await ContentSources.TakeUp());
        // Store is not awaited yet, because it finishes only after the question is answered.
        // Awaiting it here would keep the tap below from ever running.
        var saving = WeaponFolder.Store("sword_01", record, opened);
        await InputFeed.Tap("Sheet/No");
        Assert.False(await saving);
        Assert.Equal(changed, bench.Read(file));
    });

    /// <summary>A new skin must not replace an existing file, even with more than 99 skins.</summary>
    [Fact]
    public void NewSkinGetsTheFirstFreeNumber() => world.Run(async () =>
    {
        // The format 00 pads to at least two digits, which gives sword_01 to sword_99 and then
        // sword_100.
        for (var number = 1; number <= 100; number++) bench.Write($"config/weapons/sword_{number:00}.json", """{"weaponBaseAssetMenu": {"basePrefab": "sword.prefab"}}""");
        Assert.Empty(await ContentSources.TakeUp());
        Assert.Equal("sword_101", WeaponFolder.NameNext("sword"));
        // Deleting number 7 leaves a gap, which the next name must fill before 101 is used. Of the
        // 100 skins, 99 remain.
        Assert.True(await WeaponFolder.Delete("sword_07"));
        Assert.Equal("sword_07", WeaponFolder.NameNext("sword"));
        Assert.Equal(99, WeaponFolder.FindSkins("sword").Length);
    });
}
