using System.Text;
using Baker;
using Baker.Movies;

namespace Engine.Tests;

public class MovieBakingTests
{
    /// <summary>The music fades out in the last second, so ffmpeg rejects a movie with music that is shorter.</summary>
    [Fact]
    public void FailureOfFfmpegIsReported()
    {
        SourceFile[] files = [File("movies/a.movie", "shot 0.5"), File("movies/a.score", "play a a a a\npart flute flute 4\n[a]\nflute 1 2 3 5")];
        var error = Assert.Throws<SourceError>(() => new MovieSources().Plan(files).Single().Bake());
        Assert.StartsWith("content/movies/a.movie(0): ffmpeg could not encode this movie (exit code 1). ", error.Message);
    }

    static SourceFile File(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
}
