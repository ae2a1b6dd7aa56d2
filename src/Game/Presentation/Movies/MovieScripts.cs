/*
 * Adds the "movie" script, which awaits OnTitle with two button names, then UntilFilm(2).
 */
namespace Launcher;

sealed class MovieScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["movie"] = async visitor =>
        {
            await OnTitle(visitor, "m_openButtonGroup", "m_movieButton");
            await UntilFilm(2);
        },
    };
}
