using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Baker.Sounds;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Movies;

/// <summary>
/// Bakes movies from the drawings of the game; ffmpeg compresses them. A music score with the same name in the same folder becomes the music of the movie.
/// A poster is a single shot without movement. It becomes a sprite.
/// </summary>
sealed class MovieSources() : SourceKind("movies", "")
{
    /// <summary>Pixels per UI unit in a poster.</summary>
    const float PosterScale = 2;

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.EndsWith(".poster") || file.Path.StartsWith("sprites/") && file.Path.EndsWith(".svg");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var drawings = files.Where(file => file.Path.EndsWith(".svg")).ToArray();
        var posters = files.Where(static file => file.Path.EndsWith(".poster")).ToDictionary(static file => file, FindDrawings);
        var posterPictures = new PosterPictures(posters.Values, static sprite => RenderDrawing(sprite, PosterScale));
        foreach (var (file, shown) in posters) yield return new BakeJob([file, .. shown], () => Bake(file, shown, null, posterPictures));
        foreach (var file in files.Where(static file => file.Path.EndsWith(".movie") && HasEncoder()))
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
        var pictures = drawings.SelectMany(Drawing.Read).ToDictionary(sprite => sprite.Key);
        var script = MovieScript.Read(file, pictures.Keys.ToHashSet());
        var layers = script.Shots.SelectMany(shot => shot.Layers).DistinctBy(layer => layer.Content).ToArray();
        var scale = posterPictures is null ? MovieRenderer.Scale : PosterScale;
        var images = layers.ToDictionary(layer => layer.Content, layer => layer.IsText ? RenderText(layer.Content, scale)
            : posterPictures?.Render(pictures[layer.Content]) ?? RenderDrawing(pictures[layer.Content], scale));
        try
        {
            if (posterPictures is not null) return BakePoster(file, script.Shots.Single(), images);
            var renderer = new MovieRenderer(script, images);
            var sound = music is null ? null : MusicStudio.Perform(ScoreReader.Read(music));
            return [new Baked("movie", "Movie_" + file.Name, Encode(file, renderer, sound))];
        }
        finally
        {
            foreach (var layer in layers)
                if (layer.IsText || posterPictures is null) images[layer.Content].Dispose();
            posterPictures?.Finish(drawings);
        }
    }

    static IEnumerable<Baked> BakePoster(SourceFile file, Shot shot, Dictionary<string, SKImage> pictures)
    {
        var poster = new SpriteDefinition(file, file.Name, SKRect.Create(MovieScript.PosterWidth, MovieScript.PosterHeight), MovieScript.PosterWidth, default);
        using var bitmap = new SKBitmap(new SKImageInfo(poster.PixelWidth, poster.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(bitmap.Width / 2f, bitmap.Height / 2f);
        foreach (var layer in shot.Layers) MovieRenderer.Draw(canvas, layer, pictures[layer.Content], 0, PosterScale, SKColors.White);
        canvas.Flush();
        return DrawingSources.BakeLarge(poster, bitmap.Bytes);
    }

    static byte[] Encode(SourceFile file, MovieRenderer renderer, Wave? music)
    {
        var folder = Directory.CreateTempSubdirectory("film").FullName;
        try
        {
            var (target, sound) = (Path.Combine(folder, "film.mkv"), Path.Combine(folder, "sound"));
            if (music is not null) File.WriteAllBytes(sound, MemoryMarshal.AsBytes(music.ToSamples(stereo: true).AsSpan()));
            using var process = Process.Start(new ProcessStartInfo("ffmpeg",
            [
                "-v", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{MovieRenderer.Width}x{MovieRenderer.Height}", "-r", $"{MovieRenderer.FrameRate}", "-i", "pipe:0",
                .. music is null ? [] : new[] { "-f", "s16le", "-ar", $"{Wave.Rate}", "-ac", "2", "-i", sound },
                .. music is null ? [] : new[] { "-af", string.Create(CultureInfo.InvariantCulture, $"afade=t=out:d=1:st={(double)renderer.FrameCount / MovieRenderer.FrameRate - 1}") },
                "-pix_fmt", "yuv420p", "-preset", "veryfast", "-shortest", "-fflags", "+bitexact", target,
            ]) { RedirectStandardInput = true, RedirectStandardError = true })!;
            var messages = process.StandardError.ReadToEndAsync();
            var isComplete = WriteFrames(renderer, process.StandardInput.BaseStream);
            process.WaitForExit();
            if (!isComplete || process.ExitCode != 0) throw new SourceError(file, 0, $"ffmpeg could not encode this movie (exit code {process.ExitCode}). {messages.Result.Trim()}");
            return File.ReadAllBytes(target);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Sends all frames to ffmpeg. Returns false if ffmpeg ends before the last frame.</summary>
    static bool WriteFrames(MovieRenderer renderer, Stream input)
    {
        try
        {
            using (input)
                foreach (var frames in Enumerable.Range(0, renderer.FrameCount).Chunk(16))
                    foreach (var frame in frames.AsParallel().AsOrdered().Select(renderer.Draw)) input.Write(frame);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    static bool HasEncoder()
    {
        var folders = Environment.GetEnvironmentVariable("PATH")?.Split(Path.PathSeparator) ?? [];
        if (folders.Any(static folder => File.Exists(Path.Combine(folder, "ffmpeg")) || File.Exists(Path.Combine(folder, "ffmpeg.exe")))) return true;
        Console.Error.WriteLine("ffmpeg is not installed, so the movies are left out. Install it to bake them.");
        return false;
    }

    /// <summary>Renders a drawing at the size at which the movie shows it, so that each frame takes less time.</summary>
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
