/*
 * Opens the Sounds screen, taps it once, then awaits UntilFilm(10) before the script finishes.
 */
namespace Launcher;

sealed class SoundScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["sounds"] = async visitor =>
        {
            await visitor.Open("Sounds");
            await visitor.Tap("Screen");
            await UntilFilm(10);
        },
    };
}
