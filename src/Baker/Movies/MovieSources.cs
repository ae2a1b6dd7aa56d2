using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Baker.Sounds;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Movies;

/// <summary>
/// Films, drawn from the pictures of the game and packed by ffmpeg. A score of the same name beside one is its music.
/// A poster is a shot that stands still, and a sprite.
/// </summary>
sealed class MovieSources() : SourceKind("movies", "")
{
    /// <summary>Pixels for each unit of a poster.</summary>
    const float PosterScale = 2;

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".poster") || file.Path.StartsWith("sprites/") && file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var drawings = files.Where(file => file.Path.EndsWith(".svg")).ToArray();
        var posters = files.Where(static file => file.Path.EndsWith(".poster")).ToDictionary(static file => file, FindDrawings);
        var posterPictures = new PosterPictures(posters.Values, static picture => Draw(picture, PosterScale));
        foreach (var (file, shown) in posters) yield return new BakeJob([file, .. shown], () => Bake(file, shown, null, posterPictures));
        foreach (var file in files.Where(static file => file.Path.EndsWith(".movie") && HasPacker()))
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

    /// <param name="posterPictures">Pictures that the posters share; null for a movie.</param>
    static IEnumerable<Baked> Bake(SourceFile file, SourceFile[] drawings, SourceFile? music, PosterPictures? posterPictures)
    {
        var pictures = drawings.SelectMany(Drawing.Read).ToDictionary(picture => picture.Key);
        var film = Film.Read(file, pictures.Keys.ToHashSet());
        var layers = film.Shots.SelectMany(shot => shot.Layers).DistinctBy(layer => layer.What).ToArray();
        var scale = posterPictures is null ? Projector.Scale : PosterScale;
        var shown = layers.ToDictionary(layer => layer.What, layer => layer.IsText ? Write(layer.What, scale) : posterPictures?.Draw(pictures[layer.What]) ?? Draw(pictures[layer.What], scale));
        try
        {
            if (posterPictures is not null) return Print(file, film.Shots.Single(), shown);
            var projector = new Projector(film, shown);
            var sound = music is null ? null : Studio.Record(ScoreReader.Read(music));
            return [new Baked("movie", "Movie_" + file.Name, Pack(projector, sound))];
        }
        finally
        {
            foreach (var layer in layers)
                if (layer.IsText || posterPictures is null) shown[layer.What].Dispose();
            posterPictures?.Finish(drawings);
        }
    }

    static IEnumerable<Baked> Print(SourceFile file, Shot shot, Dictionary<string, SKImage> pictures)
    {
        var poster = new Picture(file, file.Name, SKRect.Create(Film.PosterWidth, Film.PosterHeight), Film.PosterWidth, default);
        using var bitmap = new SKBitmap(new SKImageInfo(poster.PixelWidth, poster.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(bitmap.Width / 2f, bitmap.Height / 2f);
        foreach (var layer in shot.Layers) Projector.Draw(canvas, layer, pictures[layer.What], 0, PosterScale, SKColors.White);
        canvas.Flush();
        return DrawingSources.BakeLarge(poster, bitmap.Bytes);
    }

    static byte[] Pack(Projector projector, Wave? music)
    {
        var folder = Directory.CreateTempSubdirectory("film").FullName;
        try
        {
            var (target, sound) = (Path.Combine(folder, "film.mkv"), Path.Combine(folder, "sound"));
            if (music is not null) File.WriteAllBytes(sound, MemoryMarshal.AsBytes(music.ToSamples(stereo: true).AsSpan()));
            using var process = Process.Start(new ProcessStartInfo("ffmpeg",
            [
                "-v", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{Projector.Width}x{Projector.Height}", "-r", $"{Projector.FrameRate}", "-i", "pipe:0",
                .. music is null ? [] : new[] { "-f", "s16le", "-ar", $"{Wave.Rate}", "-ac", "2", "-i", sound },
                .. music is null ? [] : new[] { "-af", string.Create(CultureInfo.InvariantCulture, $"afade=t=out:d=1:st={(double)projector.FrameCount / Projector.FrameRate - 1}") },
                "-pix_fmt", "yuv420p", "-preset", "veryfast", "-shortest", "-fflags", "+bitexact", target,
            ]) { RedirectStandardInput = true })!;
            using (var input = process.StandardInput.BaseStream)
                foreach (var some in Enumerable.Range(0, projector.FrameCount).Chunk(16))
                    foreach (var frame in some.AsParallel().AsOrdered().Select(projector.Draw)) input.Write(frame);
            process.WaitForExit();
            return File.ReadAllBytes(target);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static bool HasPacker()
    {
        var folders = Environment.GetEnvironmentVariable("PATH")?.Split(Path.PathSeparator) ?? [];
        if (folders.Any(static folder => File.Exists(Path.Combine(folder, "ffmpeg")) || File.Exists(Path.Combine(folder, "ffmpeg.exe")))) return true;
        Console.Error.WriteLine("There is no ffmpeg here: the movies are left out.");
        return false;
    }

    /// <summary>As large as it is shown, so that little is left to do for each frame.</summary>
    static SKImage Draw(Picture picture, float scale)
    {
        var width = (int)(picture.Width * scale);
        picture = picture with { Width = picture.Width * scale };
        var pixels = Drawing.Draw(picture.Source, [picture]).Single();
        var info = new SKImageInfo(picture.PixelWidth, picture.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var drawn = SKImage.FromPixelCopy(info, pixels);
        var height = width * info.Height / info.Width;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, info.ColorType, info.AlphaType));
        surface.Canvas.DrawImage(drawn, SKRect.Create(width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return surface.Snapshot();
    }

    /// <summary>Light letters with a dark glow, to be read on any ground.</summary>
    static SKImage Write(string text, float scale)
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
