using Baker.Sounds;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Movies;

/// <summary>
/// Bakes movies from the drawings of the game. A music score with the same name in the same folder becomes the music of the movie.
/// A poster is a single shot without movement. It becomes a sprite.
/// </summary>
sealed class MovieSources() : SourceKind("movies", "")
{
    /// <summary>Pixels per UI unit in a poster.</summary>
    const float PosterScale = 2;

    /// <summary>Quality of the compressed pictures in a movie, from 0 to 100.</summary>
    const int PictureQuality = 85;

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".poster") || file.Path.StartsWith("sprites/") && file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var drawings = files.Where(file => file.Path.EndsWith(".svg")).ToArray();
        var posters = files.Where(static file => file.Path.EndsWith(".poster")).ToDictionary(static file => file, FindDrawings);
        var posterPictures = new PosterPictures(posters.Values, static sprite => RenderDrawing(sprite, PosterScale));
        foreach (var (file, shown) in posters) yield return new BakeJob([file, .. shown], () => Bake(file, shown, null, posterPictures));
        foreach (var file in files.Where(static file => file.Path.EndsWith(".movie")))
        {
            var shown = FindDrawings(file);
            var music = Array.Find(files, other => other.Folder == file.Folder && other.Path.EndsWith($"/{file.Name}.score"));
            yield return new BakeJob([file, .. shown, .. music is null ? [] : new[] { music }], () => Bake(file, shown, music, null));
        }

        SourceFile[] FindDrawings(SourceFile file)
        {
            var text = file.ReadText();
            return Array.FindAll(drawings, drawing => text.Contains($"picture {drawing.Name}"));
        }
    }

    /// <summary>Bakes a movie or a poster.</summary>
    /// <param name="posterPictures">Images that all posters share; null for a movie.</param>
    static IEnumerable<Baked> Bake(SourceFile file, SourceFile[] drawings, SourceFile? music, PosterPictures? posterPictures)
    {
        // The baker reports two sprites with the same name at their drawings, so ignore the second one here.
        var pictures = drawings.SelectMany(Drawing.Read).DistinctBy(sprite => sprite.Key).ToDictionary(sprite => sprite.Key);
        var script = MovieScript.Read(file, pictures.Keys.ToHashSet());
        var names = script.Shots.SelectMany(shot => shot.Layers).Select(layer => layer.Picture).Distinct().ToArray();
        var scale = posterPictures is null ? Movie.PictureDensity : PosterScale;
        var images = names.ToDictionary(name => name, name => script.Texts.Contains(name) ? RenderText(name, scale)
            : posterPictures?.Render(pictures[name]) ?? RenderDrawing(pictures[name], scale));
        try
        {
            if (posterPictures is not null) return BakePoster(file, script.Shots.Single(), images);
            var files = images.ToDictionary(image => image.Key, image => image.Value.Encode(SKEncodedImageFormat.Webp, PictureQuality).ToArray());
            var movie = new Movie("Movie_" + file.Name, script.Shots, files, music is null ? null : PlayMusic(music, script.Seconds));
            return [new Baked("movie", movie.Name, movie.Write())];
        }
        finally
        {
            foreach (var name in names)
                if (posterPictures is null || script.Texts.Contains(name)) images[name].Dispose();
            posterPictures?.Finish(drawings);
        }
    }

    static IEnumerable<Baked> BakePoster(SourceFile file, MovieShot shot, Dictionary<string, SKImage> pictures)
    {
        var poster = new SpriteDefinition(file, file.Name, SKRect.Create(MovieScript.PosterWidth, MovieScript.PosterHeight), MovieScript.PosterWidth, default);
        using var bitmap = new SKBitmap(new SKImageInfo(poster.PixelWidth, poster.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(bitmap.Width / 2f, bitmap.Height / 2f);
        canvas.Scale(PosterScale);
        foreach (var layer in shot.Layers) layer.Draw(canvas, pictures[layer.Picture], PosterScale, progress: 0);
        canvas.Flush();
        return DrawingSources.BakeLarge(poster, bitmap.Bytes);
    }

    /// <summary>Plays the music of a movie. Music that is longer than the movie fades out in its last second.</summary>
    static byte[] PlayMusic(SourceFile score, double seconds)
    {
        var music = MusicStudio.Perform(ScoreReader.Read(score));
        if (music.Seconds > seconds) music = music.Cut(0, Wave.Samples(seconds)).FadeOut(1);
        return music.Pack(stereo: true, loops: false);
    }

    /// <summary>Renders a drawing at the size at which the movie or poster shows it.</summary>
    static SKImage RenderDrawing(SpriteDefinition sprite, float scale)
    {
        var width = (int)(sprite.Width * scale);
        sprite = sprite with { Width = sprite.Width * scale };
        var pixels = Drawing.Draw(sprite.Source, [sprite]).Single();
        var info = new SKImageInfo(sprite.PixelWidth, sprite.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var drawn = SKImage.FromPixelCopy(info, pixels);
        var height = width * info.Height / info.Width;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, info.ColorType, info.AlphaType));
        surface.Canvas.DrawImage(drawn, SKRect.Create(width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return surface.Snapshot();
    }

    /// <summary>Renders light text with a dark glow, which is legible on any background.</summary>
    static SKImage RenderText(string text, float scale)
    {
        using var face = SKFontManager.Default.MatchFamily("Noto Serif CJK TC", SKFontStyle.Bold) ?? SKFontManager.Default.MatchCharacter(text[0]) ?? SKTypeface.Default;
        using var font = new SKFont(face, 66 * scale);
        using var glow = new SKPaint { Color = new SKColor(0x1c, 0x12, 0x22), IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9 * scale) };
        using var ink = new SKPaint { Color = new SKColor(0xf9, 0xf0, 0xd8), IsAntialias = true };
        using var surface = SKSurface.Create(new SKImageInfo((int)(font.MeasureText(text) + 90 * scale), (int)(150 * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        foreach (var paint in (SKPaint[])[glow, glow, glow, ink]) surface.Canvas.DrawText(text, 45 * scale, 96 * scale, SKTextAlign.Left, font, paint);
        return surface.Snapshot();
    }
}
