using System.Text;
using System.Xml;

namespace Engine;

/// <summary>Reads and writes clips and controllers. Both are text; the file of a controller also contains its clips.</summary>
public static class AnimationFile
{
    /// <summary>
    /// Combines a controller with its clip files. A controller can be based on another one by the attribute "like". It then has the states of the other one,
    /// and its own settings override them.
    /// </summary>
    /// <param name="find">Returns the text of a file in the same folder, or null if it does not exist.</param>
    /// <exception cref="ContentException">A file, clip or member does not exist, or a line cannot be parsed.</exception>
    public static byte[] BakeController(string name, Func<string, string?> find)
    {
        var file = Read(name, find);
        var reader = new ClipReader();
        var clipText = new StringBuilder();
        foreach (var clips in (file["clips"] ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var text = find(clips + ".clips") ?? throw new ContentException($"{file.SourceLine}: There is no file \"{clips}.clips\".");
            reader.Read(text, $"content/animators/{clips}.clips");
            clipText.Append(ClipReader.RemoveComments(text)).Append('\n');
        }
        MarkerTimes.Resolve(file, reader.Clips);

        var builder = new TreeBuilder(file);
        if (builder.Problems.Count > 0) throw new ContentException(string.Join('\n', builder.Problems));
        var machine = builder.Roots[0].Get<StateMachine>() ?? throw new ContentException($"{file.SourceLine}: The first element must be <StateMachine>.");
        var layers = Build(machine, file, reader.Clips).Layers;
        CheckStateNames(file, layers[0]);
        foreach (var (i, layer) in file.Children.Where(static child => HasName(child, "layer")).Index()) CheckStateNames(layer, layers[i + 1]);

        return Write(file, clipText.ToString());
    }

    /// <summary>Returns a controller with one state for each clip.</summary>
    /// <param name="clips">Text of the clips.</param>
    /// <exception cref="ContentException">A line cannot be parsed.</exception>
    public static byte[] BakeController(string name, string clips)
    {
        _ = ReadClips(clips, name);
        return Write(Element.Parse($"<StateMachine clips=\"{name}\"/>", name), clips + "\n");
    }

    /// <summary>Checks the text of a clip file, and returns it without comments.</summary>
    /// <exception cref="ContentException">A line cannot be parsed.</exception>
    public static byte[] BakeClip(string text, string path)
    {
        _ = ReadClips(text, path);
        return Encoding.UTF8.GetBytes(ClipReader.RemoveComments(text));
    }

    /// <summary>Returns the objects that a clip file animates, each with its line.</summary>
    public static IEnumerable<(string Part, int Line)> FindParts(string text) => ClipReader.FindParts(text);

    internal static async Task<AnimatorController?> LoadController(AssetSource source)
    {
        var file = Element.Parse(Encoding.UTF8.GetString(await source.Read()), source.Key);
        var builder = await MainThread.Run(() => new TreeBuilder(file));
        var assets = await builder.LoadAssets(source.LoadPart);
        return await MainThread.Run(() =>
        {
            var machine = builder.Finish(assets)[0].Get<StateMachine>()!;
            return machine.Build(source.Key, ReadClips(machine.Text ?? "", source.Key));
        });
    }

    /// <summary>Returns the first clip of a file; null if the file has none.</summary>
    internal static async Task<AnimationClip?> LoadClip(AssetSource source) => ReadClips(Encoding.UTF8.GetString(await source.Read()), source.Key).FirstOrDefault();

    static byte[] Write(Element controller, string clips)
    {
        controller.Text = clips;
        using var bytes = new MemoryStream();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(false), OmitXmlDeclaration = true })) controller.Write(writer);
        return bytes.ToArray();
    }

    static AnimationClip[] ReadClips(string text, string name)
    {
        var reader = new ClipReader();
        reader.Read(text, name);
        return reader.Clips;
    }

    static Element Read(string name, Func<string, string?> find)
    {
        var path = $"content/animators/{name}.xml";
        var file = Element.Parse(find(name + ".xml") ?? throw new ContentException($"There is no {path}."), path);
        if (file.Take("like") is not { } baseName) return file;
        if (find(baseName + ".xml") is null) throw new ContentException($"{file.SourceLine}: There is no controller \"{baseName}\".");
        var baseFile = Read(baseName, find);
        file.Set(new Setting("clips", $"{baseFile["clips"]}, {file["clips"]}", file.SourceLine));
        Inherit(file, baseFile);
        return file;
    }

    static void Inherit(Element derived, Element baseElement)
    {
        foreach (var setting in baseElement.Settings) derived.SetDefault(setting);
        var hasMotions = derived.Children.Exists(static child => HasName(child, "motion"));
        // A state that is based on another one inherits its behaviours, except those of a type that the state has itself. So it can replace an inherited
        // behaviour.
        var ownNames = derived.Children.Select(static child => Spelling.Normalize(child.Name)).ToHashSet();
        foreach (var child in baseElement.Children)
        {
            var match = child["name"] is { } name ? derived.Children.Find(other => HasName(other, child.Name) && other["name"] == name) : null;
            if (match is not null) Inherit(match, child);
            else if (HasName(child, "motion") ? !hasMotions : IsRepeatable(child) || !ownNames.Contains(Spelling.Normalize(child.Name))) derived.Children.Add(child);
        }

        static bool IsRepeatable(Element element) => HasName(element, "to") || HasName(element, "fromAny") || element["name"] is not null;
    }

    /// <summary>Creates the controller from its settings. If they are wrong, the exception names the file.</summary>
    static AnimatorController Build(StateMachine machine, Element file, AnimationClip[] clips)
    {
        try
        {
            return machine.Build("", clips);
        }
        catch (ContentException wrong)
        {
            throw new ContentException($"{file.SourceLine}: {wrong.Message}");
        }
    }

    /// <summary>Checks that a layer has the states that its states and transitions start, and the state that it starts with.</summary>
    /// <param name="element">The layer, or the whole controller for the base layer.</param>
    static void CheckStateNames(Element element, AnimatorLayer layer)
    {
        Check(element, "first");
        foreach (var child in element.Children)
        {
            if (HasName(child, "fromAny")) Check(child, "state");
            if (!HasName(child, "state")) continue;
            Check(child, "next");
            foreach (var transition in child.Children.Where(static part => HasName(part, "to"))) Check(transition, "state");
        }

        void Check(Element from, string setting)
        {
            foreach (var (_, state, place) in from.Settings.Where(item => Spelling.Normalize(item.Name) == setting && layer.Find(item.Value) is null))
                throw new ContentException($"{place}: There is no state \"{state}\"{Spelling.Hint(state, layer.States.Select(static known => known.Name))}.");
        }
    }

    static bool HasName(Element element, string name) => Spelling.Normalize(element.Name) == Spelling.Normalize(name);
}
