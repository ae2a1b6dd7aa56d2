using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public sealed class MoviePlayerTests : IDisposable
{
    readonly World world = new();
    readonly string folder = Directory.CreateTempSubdirectory("movie").FullName;
    readonly AudioSource speaker = new SceneObject("Speaker").Add<AudioSource>();
    readonly MoviePlayer player = new SceneObject("Player").Add<MoviePlayer>();
    int endings;

    public MoviePlayerTests()
    {
        (speaker.Clip, speaker.Loops) = (new AudioClip("music", new short[20 * AudioFile.Rate], 1), true);
        speaker.Play();
        (player.Size, player.Speaker, player.Ended) = (new Vector2(32, 24), speaker, () => endings++);
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void MoviePlaysFramesWithSoundAndRaisesEnded()
    {
        player.Movie = new Movie("film", CreateMovie());
        player.Play();
        Wait(() => player.Picture.Pixels![CenterPixel] > 200);
        Assert.Equal(0, player.Picture.Pixels![0]);

        var musicTime = speaker.Time;
        world.Step(9);
        player.Pause();
        Assert.False(speaker.IsPlaying);
        world.Step(90);
        Assert.Equal(0, endings);
        player.Resume();
        Assert.True(speaker.IsPlaying);

        Wait(() => endings > 0);
        Assert.InRange(player.Picture.Pixels![CenterPixel + 2], 200, 255);
        Assert.Equal(musicTime, speaker.Time, 0.05f);
        Assert.True(speaker.IsPlaying);
        world.Step(5);
        Assert.Equal((1, false), (endings, player.IsPlaying));
    }

    [Theory]
    [InlineData("")]
    [InlineData("broken.mkv")]
    public void UnplayableMovieEndsAtOnceWithWarning(string name)
    {
        var warnings = new List<string>();
        Log.Written += Listen;
        if (name != "") File.WriteAllText(Path.Combine(folder, name), "no film");
        player.Movie = name == "" ? null : new Movie(name, Path.Combine(folder, name));
        player.Play();
        Wait(() => endings > 0);
        Log.Written -= Listen;
        Assert.Contains("cannot be played", Assert.Single(warnings));

        void Listen(LogLevel level, string text) => warnings.Add(text);
    }

    static int CenterPixel => (12 * 32 + 16) * 4;

    /// <summary>Creates a movie with half a second of red and half a second of blue. It is wider than the picture of the player.</summary>
    string CreateMovie()
    {
        var path = Path.Combine(folder, "a 'film'.mkv");
        using var process = Process.Start("ffmpeg", ["-v", "error",
            "-f", "lavfi", "-i", "color=red:s=64x32:r=25:d=0.5", "-f", "lavfi", "-i", "color=blue:s=64x32:r=25:d=0.5", "-f", "lavfi", "-i", "sine=d=1",
            "-filter_complex", "[0][1]concat", "-c:v", "mpeg4", path]);
        process.WaitForExit();
        return path;
    }

    void Wait(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "")
        => world.Run(() => MainThread.Until(condition, text: wanted));
}
