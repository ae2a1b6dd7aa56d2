using Kelto.Editors;

namespace Launcher;

sealed class MovementScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["movements"] = visitor => visitor.Open("Movements"),
        ["battle-effects"] = visitor => visitor.Open("BattleEffects"),
    };

    /// <summary>
    /// Returns a script that opens the gallery of animations, plays one of them, and waits 6 seconds, until the gallery has taken a series of pictures.
    /// </summary>
    public static Func<Visitor, Task> Film(string figure, string movement) => async visitor =>
    {
        await visitor.Open("Movements");
        await visitor.Tap($"Portraits/{figure}");
        var gallery = Scenes.Find<Movements>()!;
        CheckName(movement, gallery.Names);
        gallery.Play(movement);
        await MainThread.Delay(6);
    };

    /// <summary>
    /// Returns a script that opens the gallery of battle effects, plays one of them, and waits 2.2 seconds, until the gallery has taken a series of pictures.
    /// </summary>
    public static Func<Visitor, Task> FilmEffect(string effect) => async visitor =>
    {
        await visitor.Open("BattleEffects");
        var gallery = Scenes.Find<BattleEffects>()!;
        CheckName(effect, gallery.Names);
        await gallery.Play(effect);
        await MainThread.Delay(2.2);
    };
}
