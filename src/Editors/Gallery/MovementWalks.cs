using Kelto.Editors;

namespace Launcher;

sealed class MovementWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["movements"] = visitor => visitor.Open("Movements"),
        ["battle-effects"] = visitor => visitor.Open("BattleEffects"),
    };

    /// <summary>Opens the gallery of animations, plays one, and waits 6 seconds until its pictures are taken.</summary>
    public static Func<Visitor, Task> Film(string figure, string movement) => async visitor =>
    {
        await visitor.Open("Movements");
        await visitor.Tap($"Portraits/{figure}");
        Scenes.Find<Movements>()!.Play(movement);
        await MainThread.Delay(6);
    };

    /// <summary>Opens the gallery of battle effects and waits 2.2 seconds after an effect has started.</summary>
    public static Func<Visitor, Task> FilmEffect(string effect) => async visitor =>
    {
        await visitor.Open("BattleEffects");
        await Scenes.Find<BattleEffects>()!.Play(effect);
        await MainThread.Delay(2.2);
    };
}
