using System.Collections;

namespace Kelto.SpaScene;

/// <summary>Short version of the massages: a curtain closes, and each unit receives a treat, such as tea or music.</summary>
public sealed class SpaSimple : Component
{
    const float ClosingSeconds = 0.5f, OpeningSeconds = 0.4f, TreatSeconds = 0.3f;

    /// <summary>Curtains, one in front of each unit.</summary>
    [Authored] public SpaCloth[] symbol = [];

    /// <summary>Container of all curtains.</summary>
    [Authored] public RectTransform curtain = null!;
    [Authored] public Button skipBtn = null!;

    /// <summary>Time between the appearance of a treat and its sound, in seconds.</summary>
    [Authored] public float soundDelay = 0.3f;

    /// <summary>Time between the treats of two units, in seconds.</summary>
    [Authored] public float gap = 1.6f;

    /// <summary>Time between the last treat and the opening of the curtain, in seconds.</summary>
    [Authored] public float gapFinal = 1.8f;

    Action ended = null!;

    /// <summary>Closes the curtain and gives a treat to each unit, beginning with the unit at an index.</summary>
    /// <param name="firstGuest">Index of the first unit in <paramref name="guests"/>.</param>
    /// <param name="i_ended">Runs when the curtain has opened again, also if the player skips the scene.</param>
    public void StartSpa(IReadOnlyList<Sabrel> guests, int firstGuest, Action i_ended)
    {
        ended = i_ended;
        Object.ActiveSelf = true;
        foreach (var (i, cloth) in symbol.Index())
            cloth.Show(i >= firstGuest && i < guests.Count ? SabrelPreset.Instance.Find(guests[i].PresetID)!.name : null);
        skipBtn.Object.ActiveSelf = true;
        skipBtn.Clicked = Open;
        curtain.AnchoredPosition = new Vector2(0, curtain.Height);
        curtain.SlideTo(Vector2.Zero, ClosingSeconds).With(Ease.OutCubic);
        AudioController.Instance?.PlaySE("cloth").Forget();
        this.StartRoutine(NextSpa(guests.Count, firstGuest));
    }

    public void Clear()
    {
        Routines.StopAll(this);
        Tweens.Stop(curtain);
        Object.ActiveSelf = false;
    }

    IEnumerator NextSpa(int count, int firstGuest)
    {
        yield return Wait.Seconds(ClosingSeconds);
        for (var i = firstGuest; i < Math.Min(count, symbol.Length); i++)
        {
            symbol[i].ShowTreat(TreatSeconds, soundDelay);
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
