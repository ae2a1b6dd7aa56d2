using System.Text;

namespace Engine;

/// <summary>
/// Reads a material from a text file. Its first line is "shader NAME". Each other line sets a value: a name, then numbers, a color such as #FF8040, or the key
/// of a texture.
/// </summary>
static class MaterialFile
{
    public static async Task<Material?> Load(AssetSource source)
    {
        Material? material = null;
        foreach (var line in Encoding.UTF8.GetString(await source.Read()).Split('\n'))
        {
            var text = line.Trim();
            if (text == "" || text.StartsWith("//")) continue;
            var name = text.Split(' ', 2)[0];
            var value = text[name.Length..].Trim();
            if (name == "shader") material = new Material(await FindShader(source, value), source.Key);
            else if (material is null) throw new ContentException($"{source.Key} must begin with the line \"shader NAME\".");
            else if (value.StartsWith('#') && Color.TryParse(value, out var color)) material.Set(name, color);
            else if (Values.Numbers(value) is { Length: > 0 and <= 4 } numbers) Set(material, name, numbers);
            else material.Set(name, await source.LoadPart<Texture>(value) ?? throw new ContentException($"{source.Key}: There is no texture \"{value}\"."));
        }
        return material;
    }

    static void Set(Material material, string name, float[] numbers)
    {
        if (numbers.Length == 1) material.Set(name, numbers[0]);
        else material.Set(name, new Vector4(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3)));
    }

    static async Task<Shader> FindShader(AssetSource source, string name)
        => await source.LoadPart<Shader>(name + ".shader") ?? await MainThread.Run(() => Shader.BuiltIn(name));
}
