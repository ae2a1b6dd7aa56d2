using System.Collections;

namespace Kelto;

/// <summary>Background sounds of a scene: one endless sound, and others at random times. It also defines the sound of footsteps.</summary>
public sealed class PlaceSounds : Component
{
    [Authored] public AudioClip? around;

    [Authored] public float volume = 1;

    /// <summary>Sounds that are played at random times.</summary>
    [Authored] public AudioClip[] sometimes = [];

    /// <summary>Average time between two random sounds, in seconds.</summary>
    [Authored] public float every = 8;

    [Authored] public AudioClip? step;

    protected override void OnEnabled()
    {
        var source = Get<AudioSource>() ?? Object.Add<AudioSource>();
        if (around is not null) AudioController.Instance?.PlayAmbience(source, around, volume);
        if (sometimes.Length > 0) this.StartRoutine(PlayRandomSounds(source));
    }

    IEnumerator PlayRandomSounds(AudioSource source)
    {
        while (true)
        {
            yield return Wait.Seconds(every * Chance.Between(0.4f, 1.6f));
            source.PlayOnce(sometimes[Chance.Between(0, sometimes.Length)], Chance.Between(0.6f, 1), Chance.Between(-0.8f, 0.8f));
        }
    }
}
