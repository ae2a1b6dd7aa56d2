using System.Collections.Concurrent;

namespace Baker.Sprites;

/// <summary>Bakes SVG drawings into sprites. The small sprites of a folder share textures; each large one has its own.</summary>
sealed class DrawingSources() : SourceKind("sprites", ".svg")
{
    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        // Files that take long to read are neighbors in the list. So let each thread take one file at a time instead of several neighbors.
        var sprites = Partitioner.Create(files, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered().SelectMany(Drawing.Read).ToArray();
        foreach (var folder in sprites.Where(sprite => sprite.IsSmall).GroupBy(sprite => sprite.Source.Folder))
            yield return new BakeJob([.. folder.Select(sprite => sprite.Source).Distinct()], () => SpriteAtlas.BakeAll(folder.Key, [.. folder]));
        foreach (var own in sprites.Where(sprite => !sprite.IsSmall).GroupBy(sprite => sprite.Source))
            yield return new BakeJob([own.Key], () => Drawing.Draw(own.Key, own).Zip(own, (pixels, sprite) => BakeLarge(sprite, pixels)).SelectMany(static baked => baked));
    }

    /// <summary>Bakes a sprite with its own texture.</summary>
    public static IEnumerable<Baked> BakeLarge(SpriteDefinition picture, byte[] pixels)
    {
        var bytes = TextureFile.Write(picture.PixelWidth, picture.PixelHeight, pixels);
        yield return new Baked("texture", picture.Key, bytes);
        yield return new Baked("sprite", picture.Key, bytes, picture.CreateEntry(picture.Key, picture.PixelHeight, 0, 0).ToString());
    }
}
