/*
 * Offers a SetMovieClip that ignores its arguments and completes at once.
 */
namespace Kelto;

[Unbuilt]
public class MovieController : Component
{
    public Task SetMovieClip(string clipName, bool skip) => Task.CompletedTask;
}
