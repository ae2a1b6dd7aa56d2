namespace Kelto;

/// <summary>What a place sounds like: what is always heard there under the music, and how steps sound on its ground.</summary>
public sealed class PlaceSounds : Component
{
    [Authored] public AudioClip? around;

    [Authored] public float volume = 1;

    [Authored] public AudioClip? step;

    protected override void OnEnabled()
    {
        if (around is not null) AudioController.Instance?.Surround(Get<AudioSource>() ?? Object.Add<AudioSource>(), around, volume);
    }
}
