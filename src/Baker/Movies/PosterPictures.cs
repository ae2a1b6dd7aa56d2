using System.Collections.Concurrent;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Movies;

/// <summary>
/// The drawings that the posters show, as images. An image that appears on several posters is rendered once. It is freed when all posters with its drawing are
/// finished.
/// </summary>
/// <param name="posters">The drawings of each poster.</param>
/// <param name="render">Renders a drawing at the size of a poster.</param>
sealed class PosterPictures(IEnumerable<SourceFile[]> posters, Func<SpriteDefinition, SKImage> render)
{
    readonly ConcurrentDictionary<SourceFile, int> unfinishedPosters = new(posters.SelectMany(static drawings => drawings).CountBy(static drawing => drawing));
    readonly ConcurrentDictionary<SpriteDefinition, Lazy<SKImage>> drawn = [];

    /// <summary>Returns the image of a drawing. The image is valid until <see cref="Finish"/> is called for the poster.</summary>
    public SKImage Render(SpriteDefinition picture) => drawn.GetOrAdd(picture, new Lazy<SKImage>(() => render(picture))).Value;

    /// <summary>Frees the images that no other poster needs.</summary>
    /// <param name="drawings">The drawings of the finished poster.</param>
    public void Finish(SourceFile[] drawings)
    {
        foreach (var drawing in drawings)
            if (unfinishedPosters.AddOrUpdate(drawing, 0, static (_, count) => count - 1) == 0)
                foreach (var sprite in drawn.Keys.Where(sprite => sprite.Source == drawing))
                    if (drawn.TryRemove(sprite, out var image) && image.IsValueCreated) image.Value.Dispose();
    }
}
