using System.Text;

namespace Engine;

/// <summary>
/// Reads a material from a text file. Its first line is "shader NAME". Each other line sets a value: a name, then numbers, a color such as #FF8040, or the key
/// of a texture.
/// </summary>
public static class MaterialFile
{
    internal static async Task<Material?> Load(AssetSource source)
    {
        var (shader, lines) = Read(Encoding.UTF8.GetString(await source.Read()), source.Key);
        var material = new Material(await FindShader(source, shader.Text), source.Key);
        foreach (var line in lines)
            switch (line.Numbers)
            {
                case null: material.Set(line.Name, await FindTexture(source, line)); break;
                case [var number]: material.Set(line.Name, number); break;
                case var numbers: material.Set(line.Name, new Vector4(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3))); break;
            }
        return material;
    }

    /// <summary>Checks that the shader of a material can use all of its values. Returns the assets that the material needs.</summary>
    /// <param name="file">Path of the material, for error messages.</param>
    /// <param name="findShader">Returns the text of a shader in the content; null if only the engine can have it.</param>
    /// <exception cref="ContentException">The shader has no value with this name, or it needs another kind of value.</exception>
    public static IEnumerable<AssetNeed> Check(string text, string file, Func<string, string?> findShader)
    {
        var (first, lines) = Read(text, file);
        if ((findShader(first.Text) ?? ShaderReader.FindBuiltIn(first.Text)) is not { } shaderText) return [new AssetNeed("shader", first.Text + ".shader", first.Place)];
        var shader = new ShaderReader(shaderText);
        foreach (var line in lines)
        {
            if (!shader.Properties.ContainsKey(line.Name))
                throw new ContentException($"{line.Place}: The shader {first.Text} has no value \"{line.Name}\"{Spelling.Hint(line.Name, shader.Properties.Keys)}.");
            var isTexture = shader.Textures.Contains(line.Name);
            var expected = isTexture ? "the key of a texture" : "a color such as #c8442f, or one to four numbers";
            if (isTexture != line.Numbers is null) throw new ContentException($"{line.Place}: {line.Name} must be {expected}, not \"{line.Text}\".");
        }
        return lines.Where(static line => line.Numbers is null).Select(static line => new AssetNeed("texture", line.Text, line.Place));
    }

    /// <summary>Returns the line with the shader, and the lines with the values.</summary>
    static (Line Shader, Line[] Values) Read(string text, string file)
    {
        Line[] lines = [.. from line in text.Split('\n').Index() let words = line.Item.Trim().Split(' ', 2) where words[0] != "" && !words[0].StartsWith("//")
            select new Line(words[0], words.Length > 1 ? words[1].Trim() : "", new SourceLine(file, line.Index + 1))];
        return lines is [{ Name: "shader" } shader, .. var values] ? (shader, values) : throw new ContentException($"{file}(1): A material must begin with the line \"shader NAME\".");
    }

    static async Task<Shader> FindShader(AssetSource source, string name)
        => await source.LoadPart<Shader>(name + ".shader") ?? await MainThread.Run(() => Shader.BuiltIn(name));

    static async Task<Texture> FindTexture(AssetSource source, Line line)
        => await source.LoadPart<Texture>(line.Text) ?? throw new ContentException($"{line.Place}: There is no texture \"{line.Text}\".");

    readonly record struct Line(string Name, string Text, SourceLine Place)
    {
        /// <summary>One to four numbers. A color has four. Null if the text is the key of a texture.</summary>
        public float[]? Numbers { get; } = Text.StartsWith('#') && Color.TryParse(Text, out var color) ? [color.R, color.G, color.B, color.A]
            : Values.Numbers(Text) is { Length: > 0 and <= 4 } numbers ? numbers : null;
    }
}
