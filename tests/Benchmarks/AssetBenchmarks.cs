/*
 * Compares loading sprites through the game's assets with decoding PNG files. The setup picks 100
 * sprites, loads them once and encodes their textures as PNG in memory, so the baseline reads
 * nothing from the disk.
 */
using BenchmarkDotNet.Attributes;
using SkiaSharp;

/// <summary>Loads 100 sprites from the disk, as many as a full screen has. For comparison, the same textures are also loaded as PNG files.</summary>
public class AssetBenchmarks
{
    string[] sprites = [];
    byte[][] pngs = [];

    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        // Load blocks its thread until the tasks are done. Continuations that were posted to a
        // context of this thread would then wait forever.
        SynchronizationContext.SetSynchronizationContext(null);
        Content.Open(Content.FindShippedFolder());
        string[] rooms = ["sprites/interface", "sprites/icons", "sprites/items"];
        sprites = [.. Content.Catalog.Entries.Where(entry => entry.Kind == "sprite" && rooms.Any(entry.Details.StartsWith)).Select(entry => entry.Key)];
        // Spreads the choice over the list: 450 sprites give a step of 4, and Take cuts the 113
        // hits to 100. With fewer than 100 sprites the step would be 0, and the remainder would
        // throw.
        sprites = [.. sprites.Where((_, i) => i % (sprites.Length / 100) == 0).Take(100)];
        var loaded = Load();
        // Sprites can share a texture, and each texture should be decoded only once.
        var textures = loaded.Select(sprite => sprite!.Texture).Distinct().ToArray();
        pngs = [.. textures.Select(texture =>
        {
            using var image = SKImage.FromPixelCopy(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul), texture.Pixels);
            return image.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        })];
        foreach (var sprite in loaded) Assets.Release(sprite);
    }

    [Benchmark]
    public void Sprites()
    {
        foreach (var sprite in Load()) Assets.Release(sprite);
    }

    [Benchmark(Baseline = true)]
    public void AsPng() => Parallel.ForEach(pngs, png => SKBitmap.Decode(png).Dispose());

    Sprite?[] Load() => Task.WhenAll(sprites.Select(Assets.Load<Sprite>)).GetAwaiter().GetResult();
}
