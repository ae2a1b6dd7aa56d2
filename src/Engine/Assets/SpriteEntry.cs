using System.Globalization;

namespace Engine;

/// <summary>
/// Details of a sprite in the catalog: the key of its texture, and the part of the texture that the sprite shows. Several sprites can share a texture.
/// </summary>
/// <param name="Area">Position and size in the texture, see <see cref="Sprite.Area"/>.</param>
/// <param name="Density">Pixels per UI unit.</param>
public sealed record SpriteEntry(string Texture, Rect Area, Vector4 Border, float Density)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{Texture} {Area.Min.X} {Area.Min.Y} {Area.Width} {Area.Height} {Border.X} {Border.Y} {Border.Z} {Border.W} {Density}");

    public static SpriteEntry Parse(string text)
    {
        var words = text.Split(' ');
        var n = words[1..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        return new SpriteEntry(words[0], new Rect(n[0], n[1], n[2], n[3]), new Vector4(n[4], n[5], n[6], n[7]), n[8]);
    }

    internal static async Task<Sprite?> Load(AssetSource source)
    {
        var (textureKey, area, border, density) = Parse(source.Details);
        var texture = await source.LoadPart<Texture>(textureKey) ?? throw new ContentException($"The sprite {source.Key} has no texture.");
        return new Sprite(source.Key, texture, area, border) { Density = density };
    }
}
