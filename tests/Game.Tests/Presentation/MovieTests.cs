/*
 * Opens the movie from the title twice, to show that it pauses behind the skip dialog, resumes on
 * button2 and closes on button1.
 */
namespace Kelto.Tests;

public class MovieTests
{
    [Fact]
    public void MovieIsPausedDuringSkipDialog() => GameClient.Play(async game =>
    {
        await game.Start();
        var music = AudioController.Instance!.GetBGMAudioSource();
        await game.Tap("m_openButtonGroup");
        for (var i = 0; i < 2; i++)
        {
            await game.Tap("m_movieButton");
            await game.Tap("AnyKeyBtn");
            var movie = Scenes.Find<MoviePlayer>()!;
            Assert.False(movie.IsPlaying);
            await game.Tap("dialogUI/Box/Buttons/button2");
            Assert.True(movie.IsPlaying);
            await game.Tap("AnyKeyBtn");
            await game.Tap("dialogUI/Box/Buttons/button1");
            // Music must play again before the next round, and the last tap shows that the title
            // still responds.
            await game.Until(() => !movie.Exists() && music.IsPlaying);
        }
        await game.Tap("m_loginButton");
    });
}
