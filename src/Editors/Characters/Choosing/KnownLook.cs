namespace RTE.CharacterEditor;

/// <summary>Somebody in one of her looks, as tools list her.</summary>
/// <param name="Key">That of her record, "C_01_00001_01": kind, person, look.</param>
public sealed record KnownLook(string Key, string Name, string Icon, string Picture)
{
    /// <summary>What she was drawn as, while no list has her yet.</summary>
    public string? NewFigure { get; init; }

    /// <summary>How the keys of all her looks begin.</summary>
    public string Person => PersonOf(Key);

    public bool IsFoe => IsFoeKey(Key);

    /// <summary>Whether she is seen so in the dormitory, rather than in battles.</summary>
    public bool IsAtHome => KindOf(Key) == CharacterEditorConstData.DORM_FOLDER_PATTERN;

    /// <summary>Whether the game asks for her in this look.</summary>
    public bool IsInTables => Array.Exists(EnemyPreset.Instance.Datas, row => row.prefab == Key)
        || Array.Exists(SabrelPreset.Instance.Datas, row => row.prefab == Key || row.dormPrefab == Key)
        || Array.Exists(SkinPreset.Instance.Datas, row => row.prefab == Key || row.dormPrefab == Key);

    public static bool IsFoeKey(string key)
        => KindOf(key) is CharacterEditorConstData.MONSTER_FOLDER_PATTERN or CharacterEditorConstData.BOSS_FOLDER_PATTERN;

    /// <summary>Heroines first, then foes; or all heroines at home.</summary>
    public static async Task<KnownLook[]> LoadAll(bool isAtHome = false)
    {
        await Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), SkinPreset.Instance.InitializeAsync(), EnemyPreset.Instance.InitializeAsync());
        string[] kinds = isAtHome ? [CharacterEditorConstData.DORM_FOLDER_PATTERN]
            : [CharacterEditorConstData.SABREL_FOLDER_PATTERN, CharacterEditorConstData.MONSTER_FOLDER_PATTERN, CharacterEditorConstData.BOSS_FOLDER_PATTERN];
        var keys = RunTimeEditor.GetFileNames(CharacterEditorConstData.COMPLETE_ASSETMENU_PATH, FileExtension.AssetMenu, SearchScope.TopOnly, withExtension: false) ?? [];
        return [.. keys.Where(key => key.Split('_') is ["C", var kind, _, _] && kinds.Contains(kind)).Order(StringComparer.Ordinal).Select(Find)];
    }

    /// <summary>A look that no table knows yet goes by the name of whoever has it.</summary>
    static KnownLook Find(string key)
    {
        var person = PersonOf(key);
        if (Array.Find(EnemyPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal)) is { } foe)
            return new KnownLook(key, foe.name, foe.battle_SImage, foe.battle_BImage);
        if (Array.Find(SabrelPreset.Instance.Datas, row => row.prefab.StartsWith(person, StringComparison.Ordinal) || row.dormPrefab.StartsWith(person, StringComparison.Ordinal)) is not { } heroine)
            return new KnownLook(key, key, "", "");
        return Array.Find(SkinPreset.Instance.Datas, row => row.prefab == key || row.dormPrefab == key) is { } outfit
            ? new KnownLook(key, $"{heroine.name}・{outfit.skinName}", outfit.battle_SImage, outfit.battle_BImage)
            : new KnownLook(key, heroine.name, heroine.battle_SImage, heroine.battle_BImage);
    }

    static string KindOf(string key) => key.Split('_')[1];

    static string PersonOf(string key) => key[..(key.LastIndexOf('_') + 1)];
}
