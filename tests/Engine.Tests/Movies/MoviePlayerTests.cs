/*
 * Bakes a short movie from source texts in memory and plays it in a world whose speaker is already
 * playing music. The player borrows the speaker and has to give the music back where it was.
 * Rendering runs as a task beside the steps, so the tests wait for a condition rather than for a
 * fixed number of frames. xUnit creates and disposes one instance, with its own world, for each
 * test.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Baker;
using Baker.Movies;

namespace Engine.Tests;

public sealed class MoviePlayerTests : IDisposable
{
    readonly World world = new();
    readonly AudioSource speaker = new SceneObject("Speaker").Add<AudioSource>();
    readonly MoviePlayer player = new SceneObject("Player").Add<MoviePlayer>();
    int endings;

    public MoviePlayerTests()
    {
        (speaker.Clip, speaker.Loops) = (new AudioClip("music", new short[20 * AudioFile.Rate], 1), true);
        speaker.Play();
        (player.Size, player.Speaker, player.Ended) = (new Vector2(32, 24), speaker, () => endings++);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void BakedMoviePlaysFramesWithSoundAndRaisesEnded()
    {
        player.Movie = BakeMovie();
        player.Play();
        Wait(() => player.Picture.Pixels![CenterPixel] > 200);
        // The movie is 16:9 and the picture 4:3, so the movie covers 18 of the 24 rows, and the
        // first pixel lies in the empty strip above it.
        Assert.Equal(0, player.Picture.Pixels![0]);

        // This is noted while the movie plays. The music must go on from the same position
        // afterwards, as if the movie had taken no time.
        var musicTime = speaker.Time;
        world.Step(9);
        player.Pause();
        Assert.False(speaker.IsPlaying);
        world.Step(150);
        Assert.Equal(0, endings);
        player.Resume();
        Assert.True(speaker.IsPlaying);

        // Two bytes after the red value comes the blue one, which shows the second shot.
        Wait(() => player.Picture.Pixels![CenterPixel + 2] > 200);
        Wait(() => endings > 0);
        Assert.Equal(musicTime, speaker.Time, 0.05f);
        Assert.True(speaker.IsPlaying);
        world.Step(5);
        Assert.Equal((1, false), (endings, player.IsPlaying));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MissingOrDamagedMovieEndsAtOnceWithWarning(bool isDamaged)
    {
        var warnings = new List<string>();
        Log.Written += Listen;
        if (isDamaged) player.Movie = new Movie("film", [new MovieShot(2, [new MovieLayer("red")])], new() { ["red"] = [1, 2, 3] }, null);
        player.Play();
        Wait(() => endings > 0);
        Log.Written -= Listen;
        // Single counts messages of every level, so nothing but this one warning may be logged.
        Assert.Contains(isDamaged ? "damaged" : "missing", Assert.Single(warnings));

        void Listen(LogLevel level, string text) => warnings.Add(text);
    }

    /// <summary>
    /// Row 12, column 16, at four bytes per pixel: 1600 is the red value of the pixel in the
    /// middle.
    /// </summary>
    static int CenterPixel => (12 * 32 + 16) * 4;

    /// <summary>Bakes a movie with two seconds of red and two seconds of blue. It is wider than the picture of the player.</summary>
    static Movie BakeMovie()
    {
        SourceFile[] files =
        [
            File("movies/film.movie", "shot 2\npicture red\nshot 2\npicture blue"),
            File("movies/film.score", "play a a a a\npart flute flute 4\n[a]\nflute 1 2 3 5"),
            File("sprites/red.svg", Rectangle("red")),
            File("sprites/blue.svg", Rectangle("blue")),
        ];
        return Movie.Read(new MovieSources().Plan(files).Single().Bake().Single().Bytes)!;

        static string Rectangle(string color) => $"""<svg xmlns="http://www.w3.org/2000/svg" width="1920" viewBox="0 0 192 108"><rect width="192" height="108" fill="{color}"/></svg>""";
        static SourceFile File(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
    }

    void Wait(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        for (var i = 0; i < 150 && !condition(); i++)
        {
            // Without this wait, the 150 steps could pass before a slow rendering ends. WaitAny
            // doesn't throw if the task failed.
            if (player.Rendering is { } rendering) Task.WaitAny(rendering);
            world.Step();
        }
        Assert.True(condition(), wanted);
    }
}
