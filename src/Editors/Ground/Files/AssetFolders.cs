using Newtonsoft.Json.Linq;

namespace Kelto.Editors;

/// <summary>
/// The content as the tools see it: one tree of folders below "Assets/", with a file for each thing that is baked.
/// The table says which folder of content/ stands where, and is the only place that does.
/// </summary>
public static class AssetFolders
{
    public const string Root = "Assets/";

    /// <summary>For each ending the first line that fits counts, so what is special stands first.</summary>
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

    static (IReadOnlyList<SourcedThing> Of, Dictionary<string, SourcedThing> All)? files;

    /// <summary>All files by their path, which begins with "Assets/".</summary>
    public static IReadOnlyDictionary<string, SourcedThing> Files
    {
        get
        {
            var things = ContentSources.Things;
            if (files?.Of != things) files = (things, Place(things));
            return files.Value.All;
        }
    }

    /// <summary>Both forms are taken, with "Assets/" and without.</summary>
    public static string FromRoot(string path)
    {
        path = path.Replace('\\', '/').Trim('/');
        return path.StartsWith(Root, StringComparison.Ordinal) || path + "/" == Root ? path : Root + path;
    }

    /// <summary>The file below content/ that a path stands for, whether it is there yet or not; null where nothing can be stored as a file of its own.</summary>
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

    /// <summary>By what a thing of that path may be loaded. Names are unique, so one that the tree does not have there is found by its name.</summary>
    public static string[] KeysOf(string path)
        => Files.TryGetValue(FromRoot(path), out var thing) ? [thing.Key] : [Path.GetFileName(path), Path.GetFileNameWithoutExtension(path)];

    /// <summary>Of a file that makes many things, such as a list of characters, none can be copied or deleted by itself.</summary>
    static bool Holds(string source, string path) => Path.GetFileNameWithoutExtension(source) == Path.GetFileNameWithoutExtension(path);

    static Dictionary<string, SourcedThing> Place(IReadOnlyList<SourcedThing> things)
    {
        var placed = new Dictionary<string, SourcedThing>();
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
    /// Each look of a character has a folder, "aa/Characters/01/00001/01", with its figure and the three materials of it.
    /// That is where they are first looked for, whatever they are called in models.
    /// </summary>
    static void PlaceCharacters(Dictionary<string, SourcedThing> placed, IReadOnlyList<SourcedThing> things)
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

    /// <param name="Kind">As the catalog calls it.</param>
    /// <param name="Source">How its path begins below content/: a folder with all that is in it, or a part of its files.</param>
    /// <param name="Folder">Where the tools see it.</param>
    sealed record Line(string Kind, string Source, string Folder, string Ending);
}
