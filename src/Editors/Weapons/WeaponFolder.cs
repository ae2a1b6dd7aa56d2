using Newtonsoft.Json.Linq;
using RTE.CharacterEditor;

namespace Kelto.Editors;

/// <summary>
/// Folder of all weapons. It contains models such as "sword", and skins such as "sword_01". A skin is a model with another material and an effect.
/// </summary>
public static class WeaponFolder
{
    const string Place = CharacterEditorConstData.WEAPON_DATA_PATH;

    public static string[] FindShapes() => RunTimeEditor.GetFileNames(Place, FileExtension.Prefab, SearchScope.Recursive, withExtension: false) ?? [];

    public static string[] FindSkins(string shape)
        => [.. (RunTimeEditor.GetFileNames(Place, FileExtension.AssetMenu, SearchScope.Recursive, withExtension: false) ?? []).Where(name => ShapeOf(name) == shape)];

    /// <summary>Returns the names of all weapons that a character can use: each model, followed by its skins.</summary>
    public static string[] FindAll() => [.. FindShapes().SelectMany(static shape => FindSkins(shape).Prepend(shape))];

    public static string ShapeOf(string weapon) => weapon.Split('_')[0];

    public static bool IsSkin(string weapon) => weapon.Contains('_');

    /// <summary>Returns the name of a weapon; empty if there is none.</summary>
    public static string NameOf(WeaponCompleteAssetMenu? held)
        => Path.GetFileNameWithoutExtension(Assets.GetKey(held) ?? Assets.GetKey(held?.weaponBaseAssetMenu?.basePrefab)) ?? "";

    /// <summary>Returns the name for a new skin, with the lowest free number.</summary>
    public static string NameNext(string shape)
    {
        for (var number = 1; ; number++)
            if (!RunTimeEditor.FileExists(PathOf($"{shape}_{number:00}"))) return $"{shape}_{number:00}";
    }

    /// <summary>Loads a model or a skin; null if it does not exist. A model has its usual material and no effect.</summary>
    public static async Task<WeaponCompleteAssetMenu?> Load(string weapon)
    {
        if (weapon == "") return null;
        if (IsSkin(weapon)) return await RunTimeEditor.LoadAsset<WeaponCompleteAssetMenu>(PathOf(weapon));
        return await RunTimeEditor.LoadAsset<SceneObject>($"{Place}/{weapon}.prefab") is not { } shape ? null : new WeaponCompleteAssetMenu
        {
            weaponBaseAssetMenu = new WeaponBaseAssetMenu { basePrefab = shape },
            weaponMaterials = await LoadOwnMaterial(weapon),
        };
    }

    /// <summary>Saves a skin. Returns false if nothing was saved.</summary>
    /// <param name="opened">The loaded skin that the new values replace; null for a new skin.</param>
    public static Task<bool> Store(string skin, WeaponCompleteAssetMenu record, WeaponCompleteAssetMenu? opened = null)
        => opened is null ? RunTimeEditor.CreateAsset(record, PathOf(skin)) : ChangedRecords.Store(opened, record);

    public static Task<bool> Delete(string skin) => RunTimeEditor.DeleteAsset(PathOf(skin));

    public static Task<Material?> LoadOwnMaterial(string shape) => RunTimeEditor.LoadAsset<Material>($"{Place}/{shape}_weapon.mat");

    /// <summary>Loads the materials that fit every weapon.</summary>
    public static async Task<Material[]> LoadMaterials()
        => [.. (await RunTimeEditor.LoadAllAssets<Material>(Place, FileExtension.Material, SearchScope.Recursive))
            .Where(static material => !material.Name.EndsWith("_weapon.mat", StringComparison.Ordinal))];

    public static Task<SceneObject[]> LoadEffects()
        => RunTimeEditor.LoadAllAssets<SceneObject>("aa/Effect/weapons", FileExtension.Prefab, SearchScope.Recursive);

    /// <summary>Returns the characters that use each weapon, in the left or the right hand.</summary>
    public static async Task<ILookup<string, KnownLook>> FindHolders()
        => (await KnownLook.LoadAll()).SelectMany(static look => HeldBy(look).Distinct().Select(weapon => (weapon, look))).ToLookup(static held => held.weapon, static held => held.look);

    static string PathOf(string skin) => $"{Place}/{skin}.asset";

    static IEnumerable<string> HeldBy(KnownLook look)
    {
        var record = AssetFolders.Files[AssetFolders.FromRoot($"{CharacterEditorConstData.COMPLETE_ASSETMENU_PATH}/{look.Key}.asset")];
        if (ContentSources.ReadBaked(record) is not { } text) yield break;
        var said = JsonText.Parse(text);
        foreach (var hand in (string[])["rightWeapon", "leftWeapon"])
            if ((said[hand] is JObject shape ? shape["weaponBaseAssetMenu"]!["basePrefab"] : said[hand]) is { } weapon)
                yield return Path.GetFileNameWithoutExtension($"{weapon}");
    }
}
