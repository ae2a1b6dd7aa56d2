using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The sign at the start of a battle, and the darkness between its waves.</summary>
[Unbuilt]
public sealed class StartUI : BattlePanel
{
    const float FadeTime = 1;

    Group Darkness => rootUI!.Child("Darkness")!.GetOrAdd<Group>();

    public IEnumerator Darken() => Fade(1);

    public IEnumerator Brighten() => Fade(0);

    /// <summary>Announces the battle or a wave, and says how long that takes.</summary>
    /// <param name="wave">Which one of how many; empty where there is only one.</param>
    public float ShowStart(string wave)
    {
        AudioController.Instance?.PlaySE("battle_start").Forget();
        return 1;
    }

    IEnumerator Fade(float to)
    {
        Darkness.Object.ActiveSelf = true;
        Darkness.FadeTo(to, FadeTime);
        yield return Wait.Seconds(FadeTime);
        Darkness.Object.ActiveSelf = to > 0;
    }
}
