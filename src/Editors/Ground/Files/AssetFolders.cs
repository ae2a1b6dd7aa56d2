using Newtonsoft.Json.Linq;

namespace Kelto.Editors;

/// <summary>
/// Virtual folders in which the tools list the content. Each baked asset appears as one file below "Assets/". The table assigns a virtual folder to each folder
/// in content/.
/// </summary>
public static class AssetFolders
{
    public const string Root = "Assets/";

    /// <summary>
    /// Rules that assign a virtual folder to each asset. For each file extension, the first rule that fits is used. Rules for special folders must therefore
    /// come before general ones.
    /// </summary>
    static readonly Line[] table =
    [
        new("sprite", "sprites/places/", "aa/UI/0006", ".jpg"),
        new("sprite", "sprites/moments/", "aa/UI/0006/moments", ".jpg"),
        new("sprite", "sprites/people/", "aa/UI/0051", ".png"),
        new("sprite", "sprites/foes/", "aa/UI/0051/foes", ".png"),
        new("sprite", "sprites/tools/", "RTE/Editor/UI", ".png"),
        new("sprite", "sprites/", "aa/UI", ".png"),
        new("sound", "audio/music/", "aa/Audio/BGM", ".mp3"),
        new("sound", "audio/music/", "aa/Audio/BGM", ".wav"),
        new("sound", "audio/", "aa/Audio/SE", ".mp3"),
        new("sound", "audio/", "aa/Audio/SE", ".wav"),
        new("record", "config/portraits/", "aa/AssetData/FullBodyCG", ".asset"),
        new("record", "config/weapons/", "aa/Weapon", ".asset"),
        new("record", "config/", "aa/GameConfig", ".asset"),
        new("record", "templates/arenas/", "aa/BattleField/AssetMenu/04", ".asset"),
        new("record", "characters/", "aa/Characters/AssetMenu", ".asset"),
        new("template", "templates/arenas/", "aa/BattleField/04", ".prefab"),
        new("template", "templates/story/", "aa/Effect/UIScenes", ".prefab"),
        new("template", "templates/effects/", "aa/Effect", ".prefab"),
        new("template", "templates/tools/", "RTE/Editor/Prefab", ".prefab"),
        new("template", "templates/", "aa/Prefab", ".prefab"),
        new("template", "models/weapons/", "aa/Weapon", ".prefab"),
        new("template", "models/", "aa/Models", ".prefab"),
        new("material", "materials/weapons/", "aa/Weapon", ".mat"),
        new("material", "materials/", "RTE/Editor/Material", ".mat"),
        new("material", "models/weapons/", "aa/Weapon", ".mat"),
        new("material", "models/", "aa/Models", ".mat"),
        new("controller", "animators/Dorm", "RTE/CharacterEditor/Editor/Animator/Dorm", ".controller"),
        new("controller", "animators/", "RTE/CharacterEditor/Editor/Animator/Battle", ".controller"),
    ];

    static (IReadOnlyList<SourcedAsset> Of, Dictionary<string, SourcedAsset> All)? files;

    /// <summary>All files by their virtual path, which begins with "Assets/".</summary>
    public static IReadOnlyDictionary<string, SourcedAsset> Files
    {
        get
        {
            var things = ContentSources.Things;
            if (files?.Of != things) files = (things, Place(things));
            return files.Value.All;
        }
    }

    /// <summary>Returns the virtual path with "Assets/" at its start. The given path can have it or not.</summary>
    public static string FromRoot(string path)
    {
        path = path.Replace('\\', '/').Trim('/');
        return path.StartsWith(Root, StringComparison.Ordinal) || path + "/" == Root ? path : Root + path;
    }

    /// <summary>
    /// Returns the source file in content/ for a virtual path, even if the file does not exist yet. Returns null if the asset cannot have its own source file.
    /// </summary>
    public static string? FindSource(string path)
    {
        path = FromRoot(path);
        if (Files.TryGetValue(path, out var known)) return Holds(known.Source, path) ? known.Source : null;
        var line = Array.Find(table, line => path.EndsWith(line.Ending, StringComparison.Ordinal) && path.StartsWith($"{Root}{line.Folder}/", StringComparison.Ordinal));
        var written = line?.Kind switch
        {
            "record" when line.Source.StartsWith("config/", StringComparison.Ordinal) => ".json",
            "template" when line.Source.StartsWith("templates/", StringComparison.Ordinal) => ".xml",
            "material" when line.Source == "materials/" => ".txt",
            _ => null,
        };
        return written is null ? null : line!.Source + path[(Root.Length + line.Folder.Length + 1)..^line.Ending.Length] + written;
    }

    /// <summary>
    /// Returns the possible keys of the asset at a virtual path. Keys are unique, so the file name is enough to find an asset that is not listed at this path.
    /// </summary>
    public static string[] KeysOf(string path)
        => Files.TryGetValue(FromRoot(path), out var thing) ? [thing.Key] : [Path.GetFileName(path), Path.GetFileNameWithoutExtension(path)];

    /// <summary>
    /// Returns true if the source file contains only this asset. Assets from a file with several of them, such as a list of characters,
    /// cannot be copied or deleted.
    /// </summary>
    static bool Holds(string source, string path) => Path.GetFileNameWithoutExtension(source) == Path.GetFileNameWithoutExtension(path);

    static Dictionary<string, SourcedAsset> Place(IReadOnlyList<SourcedAsset> things)
    {
        var placed = new Dictionary<string, SourcedAsset>();
        PlaceCharacters(placed, things);
        foreach (var thing in things)
        {
            var lines = table.Where(line => line.Kind == thing.Kind && thing.Source.StartsWith(line.Source, StringComparison.Ordinal));
            foreach (var line in lines.DistinctBy(static line => line.Ending))
            {
                var name = thing.Key.EndsWith(line.Ending, StringComparison.Ordinal) ? thing.Key[..^line.Ending.Length] : thing.Key;
                var folder = thing.Source[(line.Source.LastIndexOf('/') + 1)..(thing.Source.LastIndexOf('/') + 1)];
                placed[$"{Root}{line.Folder}/{folder}{name}{line.Ending}"] = thing;
            }
        }
        return placed;
    }

    /// <summary>
    /// Adds a folder for each skin of a character, such as "aa/Characters/01/00001/01", with its model and its materials for face, body and transparent parts.
    /// The names of these files depend only on the key of the skin.
    /// </summary>
    static void PlaceCharacters(Dictionary<string, SourcedAsset> placed, IReadOnlyList<SourcedAsset> things)
    {
        var known = things.ToDictionary(static thing => (thing.Kind, thing.Key));
        foreach (var record in things.Where(static thing => thing.Kind == "record" && thing.Source.StartsWith("characters/", StringComparison.Ordinal)))
        {
            if (record.Key.Split('_') is not ["C", var type, var id, var skin] || ContentSources.ReadBaked(record) is not { } text) continue;
            var look = JsonText.Parse(text);
            var start = $"{Root}aa/Characters/{type}/{id}/{skin}/{record.Key}_";
            Add(start + "Skin.prefab", "template", look["baseAssetMenu"]!["basePrefab"]);
            Add(start + "face.mat", "material", look["faceMat"]);
            Add(start + "DF.mat", "material", look["bodyMat"]);
            Add(start + "TR.mat", "material", look["transparentMat"]);
        }

        void Add(string path, string kind, JToken? key)
        {
            if (known.TryGetValue((kind, $"{key}"), out var thing)) placed[path] = thing;
        }
    }

    /// <param name="Kind">Kind of the assets in the catalog, such as "sprite".</param>
    /// <param name="Source">Start of the source paths in content/: a folder, or a folder with the start of the file names.</param>
    /// <param name="Folder">Virtual folder, without "Assets/".</param>
    /// <param name="Ending">File extension that the tools show.</param>
    sealed record Line(string Kind, string Source, string Folder, string Ending);
}
