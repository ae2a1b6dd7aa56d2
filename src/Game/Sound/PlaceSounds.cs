using System.Collections;

namespace Kelto;

/// <summary>What a place sounds like: what is always heard there under the music, what now and then, and how steps sound on its ground.</summary>
public sealed class PlaceSounds : Component
{
    [Authored] public AudioClip? around;

    [Authored] public float volume = 1;

    /// <summary>Any of them, from anywhere, about so many seconds apart.</summary>
    [Authored] public AudioClip[] sometimes = [];

    [Authored] public float every = 8;

    [Authored] public AudioClip? step;

    protected override void OnEnabled()
    {
        var source = Get<AudioSource>() ?? Object.Add<AudioSource>();
        if (around is not null) AudioController.Instance?.Surround(source, around, volume);
        if (sometimes.Length > 0) this.StartRoutine(Live(source));
    }

    IEnumerator Live(AudioSource source)
    {
        while (true)
        {
            yield return Wait.Seconds(every * Chance.Between(0.4f, 1.6f));
            source.PlayOnce(sometimes[Chance.Between(0, sometimes.Length)], Chance.Between(0.6f, 1), Chance.Between(-0.8f, 0.8f));
        }
    }
}
