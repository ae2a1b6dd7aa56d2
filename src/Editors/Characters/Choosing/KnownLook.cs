namespace RTE.CharacterEditor;

/// <summary>Somebody in one of her looks, as tools list her.</summary>
/// <param name="Key">That of her record, "C_01_00001_01": kind, person, look.</param>
public sealed record KnownLook(string Key, string Name, string Icon, string Picture)
{
    /// <summary>How the keys of all her looks begin.</summary>
    public string Person => PersonOf(Key);

    public bool IsFoe => !Key.StartsWith("C_01_", StringComparison.Ordinal);

    /// <summary>Heroines first, then foes.</summary>
    public static async Task<KnownLook[]> LoadAll()
    {
        await Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), SkinPreset.Instance.InitializeAsync(), EnemyPreset.Instance.InitializeAsync());
        string[] kinds = [CharacterEditorConstData.SABREL_FOLDER_PATTERN, CharacterEditorConstData.MONSTER_FOLDER_PATTERN, CharacterEditorConstData.BOSS_FOLDER_PATTERN];
        var keys = RunTimeEditor.GetFileNames(CharacterEditorConstData.COMPLETE_ASSETMENU_PATH, FileExtension.AssetMenu, SearchScope.TopOnly, withExtension: false) ?? [];
        return [.. keys.Where(key => key.Split('_') is ["C", var kind, _, _] && kinds.Contains(kind)).Order(StringComparer.Ordinal).Select(Find)];
    }

    /// <summary>A look that no table knows yet goes by the name of whoever has it.</summary>
    static KnownLook Find(string key)
    {
        var person = PersonOf(key);
        if (Array.Find(EnemyPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal)) is { } foe)
            return new KnownLook(key, foe.name, foe.battle_SImage, foe.battle_BImage);
        if (Array.Find(SabrelPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal)) is not { } heroine) return new KnownLook(key, key, "", "");
        return Array.Find(SkinPreset.Instance.Datas, row => row.prefab == key) is { } outfit
            ? new KnownLook(key, $"{heroine.name}・{outfit.skinName}", outfit.battle_SImage, outfit.battle_BImage)
            : new KnownLook(key, heroine.name, heroine.battle_SImage, heroine.battle_BImage);
    }

    static string PersonOf(string key) => key[..(key.LastIndexOf('_') + 1)];
}
