using System.Collections;

namespace Kelto.SpaScene;

/// <summary>The short way: a curtain closes, and one after the other gets what she likes best after a bath.</summary>
public sealed class SpaSimple : Component
{
    const float ClosingSeconds = 0.5f, OpeningSeconds = 0.4f, TreatSeconds = 0.3f;

    /// <summary>One for each who sits on the bench.</summary>
    [Authored] public SpaCloth[] symbol = [];

    /// <summary>All cloths, as one thing that closes and opens.</summary>
    [Authored] public RectTransform curtain = null!;
    [Authored] public Button skipBtn = null!;

    /// <summary>Until her treat is heard, between two of them, and after the last one.</summary>
    [Authored] public float soundDelay = 0.3f, gap = 1.6f, gapFinal = 1.8f;

    Action ended = null!;

    /// <summary>Treats everybody from a place on.</summary>
    /// <param name="i_ended">Runs when the curtain has opened again, also when it is skipped.</param>
    public void StartSpa(IReadOnlyList<Sabrel> guests, int from, Action i_ended)
    {
        ended = i_ended;
        Object.ActiveSelf = true;
        foreach (var (i, cloth) in symbol.Index())
            cloth.Show(i >= from && i < guests.Count ? SabrelPreset.Instance.Find(guests[i].PresetID)!.name : null);
        skipBtn.Object.ActiveSelf = true;
        skipBtn.Clicked = Open;
        curtain.AnchoredPosition = new Vector2(0, curtain.Height);
        curtain.SlideTo(Vector2.Zero, ClosingSeconds).With(Ease.OutCubic);
        AudioController.Instance?.PlaySE("cloth").Forget();
        this.StartRoutine(NextSpa(guests.Count, from));
    }

    public void Clear()
    {
        Routines.StopAll(this);
        Tweens.Stop(curtain);
        Object.ActiveSelf = false;
    }

    IEnumerator NextSpa(int count, int from)
    {
        yield return Wait.Seconds(ClosingSeconds);
        for (var i = from; i < Math.Min(count, symbol.Length); i++)
        {
            symbol[i].Treat(TreatSeconds, soundDelay);
            var isLast = i == Math.Min(count, symbol.Length) - 1;
            if (isLast) skipBtn.Object.ActiveSelf = false;
            yield return Wait.Seconds(isLast ? gapFinal : gap);
        }
        Open();
    }

    void Open()
    {
        Routines.StopAll(this);
        skipBtn.Object.ActiveSelf = false;
        curtain.SlideTo(new Vector2(0, curtain.Height), OpeningSeconds).Then(ended);
    }
}
