using System.Collections;

namespace Kelto;

/// <summary>Plays the music, the sounds and the voices of the game, each as loud as the player wants it.</summary>
public sealed partial class AudioController : Singleton<AudioController>
{
    static readonly OptionSetting usualOptions = new();

    Routine? soundEnd;
    int answerFrame = -1;

    static OptionSetting Options => ConfigTools.UserConfig?.optionSetting ?? usualOptions;

    AudioSource seInstance => field ??= CreateGameObjectWithAudioSource("SeAudioSource", AudioGroup.Effects);

    /// <inheritdoc cref="PlaySE(AudioSetting?, Action?)"/>
    public async Task PlaySE(string seKey, Action? doneAction = null)
        => PlaySE(await AddressableTools.LoadAssetAsync<AudioClip>(seKey, ReleaseMode.Default), doneAction);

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
