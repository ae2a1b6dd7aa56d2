namespace RTE.CharacterEditor;

/// <summary>One skin of a character, as the editors list it.</summary>
/// <param name="Key">Key of the skin's data, such as "C_01_00001_01". The numbers stand for kind, character and skin.</param>
public sealed record KnownLook(string Key, string Name, string Icon, string Picture)
{
    /// <summary>Name of a model for which no character exists yet; null if the skin belongs to a character.</summary>
    public string? NewFigure { get; init; }

    /// <summary>Start of the keys of all skins of this character, such as "C_01_00001_".</summary>
    public string Person => PersonOf(Key);

    public bool IsFoe => IsFoeKey(Key);

    /// <summary>True if this skin is for the dormitory, false if it is for battles.</summary>
    public bool IsAtHome => KindOf(Key) == CharacterEditorConstData.DORM_FOLDER_PATTERN;

    /// <summary>True if a game table uses this skin. It must not be deleted then.</summary>
    public bool IsInTables => Array.Exists(EnemyPreset.Instance.Datas, row => row.prefab == Key)
        || Array.Exists(SabrelPreset.Instance.Datas, row => row.prefab == Key || row.dormPrefab == Key)
        || Array.Exists(SkinPreset.Instance.Datas, row => row.prefab == Key || row.dormPrefab == Key);

    public static bool IsFoeKey(string key)
        => KindOf(key) is CharacterEditorConstData.MONSTER_FOLDER_PATTERN or CharacterEditorConstData.BOSS_FOLDER_PATTERN;

    /// <summary>Loads all battle skins, companions first, then enemies.</summary>
    /// <param name="isAtHome">True to load all dormitory skins instead.</param>
    public static async Task<KnownLook[]> LoadAll(bool isAtHome = false)
    {
        await Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), SkinPreset.Instance.InitializeAsync(), EnemyPreset.Instance.InitializeAsync());
        string[] kinds = isAtHome ? [CharacterEditorConstData.DORM_FOLDER_PATTERN]
            : [CharacterEditorConstData.SABREL_FOLDER_PATTERN, CharacterEditorConstData.MONSTER_FOLDER_PATTERN, CharacterEditorConstData.BOSS_FOLDER_PATTERN];
        var keys = RunTimeEditor.GetFileNames(CharacterEditorConstData.COMPLETE_ASSETMENU_PATH, FileExtension.AssetMenu, SearchScope.TopOnly, withExtension: false) ?? [];
        return [.. keys.Where(key => key.Split('_') is ["C", var kind, _, _] && kinds.Contains(kind)).Order(StringComparer.Ordinal).Select(Find)];
    }

    /// <summary>
    /// Returns the skin with its name and pictures from the game tables. A skin that is not in the tables gets the name of its character. A character that is
    /// not in the tables gets the name of its model.
    /// </summary>
    static KnownLook Find(string key)
    {
        var person = PersonOf(key);
        if (Array.Find(EnemyPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal)) is { } foe)
            return new KnownLook(key, foe.name, foe.battle_SImage, foe.battle_BImage);
        if (Array.Find(SabrelPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal) || row.dormPrefab.StartsWith(person, StringComparison.Ordinal)) is not { } heroine)
            return new KnownLook(key, CharacterLine.Find(key, "")?.Figure ?? key, "", "");
        return Array.Find(SkinPreset.Instance.Datas, row => row.prefab == key || row.dormPrefab == key) is { } outfit
            ? new KnownLook(key, $"{heroine.name}・{outfit.skinName}", outfit.battle_SImage, outfit.battle_BImage)
            : new KnownLook(key, heroine.name, heroine.battle_SImage, heroine.battle_BImage);
    }

    static string KindOf(string key) => key.Split('_')[1];

    static string PersonOf(string key) => key[..(key.LastIndexOf('_') + 1)];
}
