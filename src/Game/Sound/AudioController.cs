using System.Collections;

namespace Kelto;

/// <summary>Plays the music, the sounds and the voices of the game, each as loud as the player wants it.</summary>
public sealed partial class AudioController : Singleton<AudioController>
{
    // So far away things sound as loud as they are, and at the farthest this soft; how far to the side one hears what is seen there.
    const float Near = 9, Farthest = 0.5f, Aside = 1.1f, FarthestAside = 0.75f;

    static readonly OptionSetting usualOptions = new();

    Routine? soundEnd;
    int answerFrame = -1;

    static OptionSetting Options => ConfigTools.UserConfig?.optionSetting ?? usualOptions;

    AudioSource seInstance => field ??= CreateGameObjectWithAudioSource("SeAudioSource", AudioGroup.Effects);

    /// <inheritdoc cref="PlaySE(AudioSetting?, Action?)"/>
    public async Task PlaySE(string seKey, Action? doneAction = null)
        => PlaySE(await AddressableTools.LoadAssetAsync<AudioClip>(seKey), doneAction);

    /// <inheritdoc cref="PlaySE(AudioSetting?, Action?)"/>
    public void PlaySE(AudioClip? seClip, Action? doneAction = null) => PlaySE(new AudioSetting { clip = seClip }, doneAction);

    /// <summary>Plays a sound over the others. The action runs at its end, unless another one is played before; without a clip at once.</summary>
    public void PlaySE(AudioSetting? clipSetting, Action? doneAction = null)
    {
        soundEnd?.Stop();
        if (clipSetting?.clip is not { } clip)
        {
            doneAction?.Invoke();
            return;
        }
        AdjustSEVolume(Options.soundEffectLevel);
        seInstance.PlayOnce(clip, clipSetting.volumeCorrectionRatio);
        soundEnd = Routines.Start(After(clip.Length, doneAction));
    }

    /// <inheritdoc cref="PlaySE(AudioClip?, Vector3)"/>
    public async Task PlaySE(string seKey, Vector3 place)
        => PlaySE(await AddressableTools.LoadAssetAsync<AudioClip>(seKey), place);

    /// <summary>Plays a sound where it happens: what is near is louder, and what is seen at the left is heard there.</summary>
    public void PlaySE(AudioClip? seClip, Vector3 place)
    {
        AdjustSEVolume(Options.soundEffectLevel);
        var seen = Camera.Main is { } eye ? Vector3.Transform(place, eye.View) : Vector3.UnitZ;
        var distance = MathF.Max(seen.Length(), 1);
        seInstance.PlayOnce(seClip, Math.Clamp(MathF.Sqrt(Near / distance), Farthest, 1), Math.Clamp(Aside * seen.X / distance, -FarthestAside, FarthestAside));
    }

    /// <summary>Lets a place be heard for as long as its source runs, softly at first.</summary>
    public void Surround(AudioSource source, AudioClip sound, float volume)
    {
        const float coming = 3;
        AdjustSEVolume(Options.soundEffectLevel);
        (source.Clip, source.Loops, source.Volume) = (sound, true, 0);
        // Nobody comes at the same moment twice.
        source.Time = Chance.Between(0, sound.Length);
        source.Play();
        FadeTo(source, volume, coming);
    }

    public void StopSE()
    {
        soundEnd?.Stop();
        seInstance.Stop();
    }

    /// <summary>Answers what the player has done. One tap has one answer: a window that a button opens speaks for the button.</summary>
    public void PlayAnswer(AudioClip? clip)
    {
        if (clip is null || answerFrame == Clock.Frame) return;
        answerFrame = Clock.Frame;
        PlaySE(clip);
    }

    public void PlayButtonClickSE() => PlayAnswer(ConfigTools.GameConfig?.UIConfig.ButtonClickSoundEffect);

    public void PlayButtonConfirmClickSE() => PlayAnswer(ConfigTools.GameConfig?.UIConfig.ButtonConfirmClickSoundEffect);

    public void PlayButtonCancelClickSE() => PlayAnswer(ConfigTools.GameConfig?.UIConfig.ButtonCancelClickSoundEffect);

    /// <summary>Takes over a new level, unless the sounds are switched off.</summary>
    public void AdjustSEVolume(float newVolume) => Audio.SetVolume(AudioGroup.Effects, Options.isSoundEffectLevelChange ? newVolume : 0);

    // Headphones may be plugged in at any time.
    protected override void OnCreated() => Audio.DeviceLost += Audio.Restart;

    static IEnumerator After(float seconds, Action? action)
    {
        yield return Wait.Seconds(seconds);
        action?.Invoke();
    }

    AudioSource CreateGameObjectWithAudioSource(string name, AudioGroup group)
    {
        var source = new SceneObject(name, Object).Add<AudioSource>();
        source.Group = group;
        return source;
    }
}
