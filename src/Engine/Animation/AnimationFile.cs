using System.Text;
using System.Xml;

namespace Engine;

/// <summary>How clips and controllers lie in the content: as text, a controller together with its clips.</summary>
public static class AnimationFile
{
    /// <summary>Puts a controller and the files of its clips into one.</summary>
    /// <exception cref="ContentException">Something in it cannot be resolved.</exception>
    public static byte[] BakeController(string text, string path, Func<string, string?> findClips)
    {
        var file = Element.Parse(text, path);
        var machine = Machine(file);
        var reader = new ClipReader();
        var all = new StringBuilder();
        foreach (var name in machine.Clips ?? [])
        {
            var clips = findClips(name) ?? throw new ContentException($"{file.Place}: There is no file of clips \"{name}\".");
            reader.Read(clips, $"content/animators/{name}.clips");
            all.Append(clips).Append('\n');
        }
        machine.Build(path, reader.Clips);

        file.Text = all.ToString();
        using var bytes = new MemoryStream();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(false), OmitXmlDeclaration = true })) file.Write(writer);
        return bytes.ToArray();
    }

    /// <summary>The names of the files of clips that a controller is made of.</summary>
    public static string[] ClipsOf(string text, string path) => Machine(Element.Parse(text, path)).Clips ?? [];

    internal static async Task<AnimatorController?> LoadController(AssetSource source)
    {
        var file = Element.Parse(Encoding.UTF8.GetString(await source.Read()), source.Key);
        var builder = await MainThread.Run(() => new TreeBuilder(file));
        var assets = await builder.LoadAssets(source.Use);
        return await MainThread.Run(() =>
        {
            var machine = builder.Finish(assets)[0].Get<StateMachine>()!;
            return machine.Build(source.Key, Read(machine.Text ?? "", source.Key));
        });
    }

    /// <summary>The first one, if a file has several.</summary>
    internal static async Task<AnimationClip?> LoadClip(AssetSource source) => Read(Encoding.UTF8.GetString(await source.Read()), source.Key).FirstOrDefault();

    static AnimationClip[] Read(string text, string name)
    {
        var reader = new ClipReader();
        reader.Read(text, name);
        return reader.Clips;
    }

    static StateMachine Machine(Element file)
    {
        var builder = new TreeBuilder(file);
        if (builder.Problems.Count > 0) throw new ContentException(string.Join('\n', builder.Problems));
        return builder.Roots[0].Get<StateMachine>() ?? throw new ContentException($"{file.Place}: An animator is written as <StateMachine>.");
    }
}
