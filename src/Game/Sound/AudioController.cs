using System.Collections;

namespace Kelto;

/// <summary>Plays the music, sound effects and voices of the game with the player's volume settings.</summary>
public sealed partial class AudioController : Singleton<AudioController>
{
    // Distance from the camera up to which sounds have their full volume, in world units.
    const float FullVolumeDistance = 9;

    // Minimum volume of distant sounds, as a fraction.
    const float MinVolume = 0.5f;

    // Strength of the stereo effect. A larger value moves sounds from the side more towards the speaker on that side.
    const float PanFactor = 1.1f;

    // Maximum stereo position: 0 is the center, 1 would be only one speaker.
    const float MaxPan = 0.75f;

    static readonly OptionSetting defaultOptions = new();

    // Maximum loading time of a sound, in seconds. A sound that is loaded later is not played, because it would not fit what the player sees.
    const double MaxLoadingTime = 0.5;

    Routine? soundEnd;
    int feedbackFrame = -1;

    static OptionSetting Options => ConfigTools.UserConfig?.optionSetting ?? defaultOptions;

    AudioSource seInstance => field ??= CreateGameObjectWithAudioSource("SeAudioSource", AudioGroup.Effects);

    /// <summary>
    /// Waits for a sound that belongs to the current moment. Returns null if the sound is loaded too late, for example because the window was inactive.
    /// </summary>
    public static async Task<AudioClip?> InTime(Task<AudioClip?> load)
    {
        var start = Clock.RealTime;
        var clip = await load;
        // Do not count the last frame: if it took long, the picture is as late as the sound.
        return Clock.RealTime - Clock.RealDelta - start <= MaxLoadingTime ? clip : null;
    }

    /// <summary>Loads a sound effect by its asset key and plays it in addition to the current ones.</summary>
    /// <param name="doneAction">Runs at the end of the sound, but not if another sound effect starts before.</param>
    public async Task PlaySE(string seKey, Action? doneAction = null)
        => PlaySE(await InTime(AddressableTools.LoadAssetAsync<AudioClip>(seKey)), doneAction);

    /// <summary>Plays a sound effect in addition to the current ones.</summary>
    /// <param name="doneAction">Runs at the end of the sound, but not if another sound effect starts before.</param>
    public void PlaySE(AudioClip? seClip, Action? doneAction = null) => PlaySE(new AudioSetting { clip = seClip }, doneAction);

    /// <summary>Plays a sound effect in addition to the current ones.</summary>
    /// <param name="doneAction">Runs at the end of the sound, but not if another sound effect starts before. Without a clip, it runs immediately.</param>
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
        soundEnd = Routines.Start(RunAfter(clip.Length, doneAction));
    }

    /// <summary>Loads a sound effect by its asset key and plays it at a position in the scene.</summary>
    public async Task PlaySE(string seKey, Vector3 worldPosition)
        => PlaySE(await InTime(AddressableTools.LoadAssetAsync<AudioClip>(seKey)), worldPosition);

    /// <summary>Plays a sound effect at a position in the scene. Its volume and stereo position depend on the camera.</summary>
    public void PlaySE(AudioClip? seClip, Vector3 worldPosition)
    {
        AdjustSEVolume(Options.soundEffectLevel);
        var position = Camera.Main is { } camera ? Vector3.Transform(worldPosition, camera.View) : Vector3.UnitZ;
        var distance = MathF.Max(position.Length(), 1);
        seInstance.PlayOnce(seClip, Math.Clamp(MathF.Sqrt(FullVolumeDistance / distance), MinVolume, 1), Math.Clamp(PanFactor * position.X / distance, -MaxPan, MaxPan));
    }

    /// <summary>Fades in an endless background sound.</summary>
    public void PlayAmbience(AudioSource source, AudioClip sound, float volume)
    {
        const float coming = 3;
        AdjustSEVolume(Options.soundEffectLevel);
        (source.Clip, source.Loops, source.Volume) = (sound, true, 0);
        // Start at a random time, so that the sound differs each time.
        source.Time = Chance.Between(0, sound.Length);
        source.Play();
        FadeTo(source, volume, coming);
    }

    public void StopSE()
    {
        soundEnd?.Stop();
        seInstance.Stop();
    }

    /// <summary>
    /// Plays the sound for an action of the player. Only the first sound in a frame is played: if a button opens a dialog, the dialog's sound replaces the
    /// button's.
    /// </summary>
    public void PlayFeedback(AudioClip? clip)
    {
        if (clip is null || feedbackFrame == Clock.Frame) return;
        feedbackFrame = Clock.Frame;
        PlaySE(clip);
    }

    public void PlayButtonClickSE() => PlayFeedback(ConfigTools.GameConfig?.UIConfig.ButtonClickSoundEffect);

    public void PlayButtonConfirmClickSE() => PlayFeedback(ConfigTools.GameConfig?.UIConfig.ButtonConfirmClickSoundEffect);

    public void PlayButtonCancelClickSE() => PlayFeedback(ConfigTools.GameConfig?.UIConfig.ButtonCancelClickSoundEffect);

    /// <summary>Sets the volume of the sound effects, or 0 if the player has turned them off.</summary>
    public void AdjustSEVolume(float newVolume) => Audio.SetVolume(AudioGroup.Effects, Options.isSoundEffectLevelChange ? newVolume : 0);

    // Switch to another audio device if the current one is lost, for example when the player disconnects the headphones.
    protected override void OnCreated() => Audio.DeviceLost += Audio.Restart;

    static IEnumerator RunAfter(float seconds, Action? action)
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
