namespace Kelto;

public sealed partial class AudioController
{
    const float FadeSeconds = 1, ReturnSeconds = 0.5f;

    // Volume of the current track at which the next track begins, as a fraction of the normal volume.
    const float NextTrackVolume = 0.4f;

    // Time for which the previous track is still audible after the next one has begun, in seconds.
    const float OverlapDuration = 2.5f;

    // Default volume of music, as a fraction. Voices must be louder.
    const float MusicVolume = 0.7f;

    (AudioClip Clip, AudioOrder Order)? beginningBGM;
    (AudioSetting Music, float Time)? record;

    /// <summary>Current music track. It may be fading out.</summary>
    public AudioSetting? NowBGM { get; private set; }

    /// <summary>Next music track; null unless the current one is fading out for it.</summary>
    public AudioSetting? NextBGM { get; private set; }

    AudioSource bgmInstance => field ??= CreateGameObjectWithAudioSource("BgmAudioSource", AudioGroup.Music);

    /// <summary>Audio source that plays the end of the previous track while the next track begins.</summary>
    AudioSource previousTrack => field ??= CreateGameObjectWithAudioSource("RingingAudioSource", AudioGroup.Music);

    /// <summary>Returns the audio source of the music. Movies use it for their own sound.</summary>
    public AudioSource GetBGMAudioSource() => bgmInstance;

    /// <summary>Plays a clip as endless background music, after the current track has faded out.</summary>
    /// <param name="forcePlay">True to restart the track if it is already playing.</param>
    /// <param name="setTime">Start time in the track, in seconds.</param>
    public void PlayBGM(AudioClip? clip, bool forcePlay = false, float setTime = 0)
        => PlayBGM(new AudioSetting { clip = clip, loop = true, volumeCorrectionRatio = MusicVolume }, forcePlay, setTime);

    /// <summary>
    /// Changes the music after the current track has faded out. The call is ignored while a new scene has announced music that has not started yet.
    /// </summary>
    /// <param name="forcePlay">True to restart the track if it is already playing.</param>
    /// <param name="setTime">Start time in the track, in seconds.</param>
    public void PlayBGM(AudioSetting? clipSetting, bool forcePlay = false, float setTime = 0)
    {
        if (clipSetting?.clip is not { } clip || beginningBGM is not null) return;
        if (!bgmInstance.IsPlaying) Begin(clipSetting, setTime);
        else if (!forcePlay && setTime == 0 && NowBGM?.clip?.Name == clip.Name) KeepCurrent();
        else if (forcePlay || (NextBGM ?? NowBGM)?.clip?.Name != clip.Name)
        {
            NextBGM = clipSetting;
            FadeOut(NextTrackVolume, () => Begin(clipSetting, setTime));
        }
    }

    /// <summary>
    /// Announces the music of a new scene. <see cref="PlayBeginningBGM"/> starts it later. The call is ignored if more important music is already announced.
    /// </summary>
    public void SetBeginningBGM(AudioClip? clip, AudioOrder order)
    {
        if (clip is not null && !(order < beginningBGM?.Order)) beginningBGM = (clip, order);
    }

    /// <summary>Plays the music that was announced by <see cref="SetBeginningBGM"/>.</summary>
    public void PlayBeginningBGM()
    {
        var clip = beginningBGM?.Clip;
        beginningBGM = null;
        PlayBGM(clip);
    }

    /// <summary>
    /// Saves the current track and its position before another track interrupts it. If the music is just changing, the next track is saved instead.
    /// </summary>
    public void RecordBGM()
    {
        if (NextBGM is null && NowBGM is { } music) record = (music, bgmInstance.Time);
        else if (NextBGM is { } next && next != record?.Music) record = (next, 0);
    }

    public void PlayRecordBGM() => PlayBGM(record?.Music, setTime: record?.Time ?? 0);

    public void PauseBGM(Action? doneAction = null, bool isFade = false)
    {
        if (NextBGM is { } next) Begin(next, 0);
        if (isFade) FadeOut(0, Pause);
        else Pause();

        void Pause()
        {
            bgmInstance.Pause();
            doneAction?.Invoke();
        }
    }

    public void ContinueBGM()
    {
        Tweens.Stop(bgmInstance);
        bgmInstance.Volume = NowBGM?.volumeCorrectionRatio ?? 1;
        bgmInstance.Resume();
    }

    /// <summary>Fades the current track in again after an interruption. Does nothing while the music is changing to another track.</summary>
    public void ReturnBGM()
    {
        if (NextBGM is not null || NowBGM is not { } music) return;
        Tweens.Stop(bgmInstance);
        bgmInstance.Volume = 0;
        FadeTo(bgmInstance, music.volumeCorrectionRatio, ReturnSeconds);
    }

    /// <summary>Sets the volume of the music, or 0 if the player has turned the music off.</summary>
    public void AdjustBGMVolume(float newVolume) => Audio.SetVolume(AudioGroup.Music, Options.isBGMLevelChange ? newVolume : 0);

    void Begin(AudioSetting music, float time)
    {
        Tweens.Stop(bgmInstance);
        AdjustBGMVolume(Options.bgmLevel);
        (NowBGM, NextBGM) = (music, null);
        if (bgmInstance.IsPlaying) FadeOutPrevious();
        bgmInstance.Stop();
        (bgmInstance.Clip, bgmInstance.Loops, bgmInstance.Volume, bgmInstance.Time) = (music.clip, music.loop, music.volumeCorrectionRatio, time);
        bgmInstance.Play();
        // A track that continues in its middle is faded in.
        if (time > 0) ReturnBGM();
    }

    /// <summary>Cancels a change of the music: the player has returned before the current track has faded out.</summary>
    void KeepCurrent()
    {
        if (NextBGM is null) return;
        NextBGM = null;
        Tweens.Stop(bgmInstance);
        FadeTo(bgmInstance, NowBGM!.volumeCorrectionRatio, ReturnSeconds);
    }

    void FadeOutPrevious()
    {
        Tweens.Stop(previousTrack);
        (previousTrack.Clip, previousTrack.Loops, previousTrack.Volume, previousTrack.Time) = (bgmInstance.Clip, bgmInstance.Loops, bgmInstance.Volume, bgmInstance.Time);
        previousTrack.Play();
        FadeTo(previousTrack, 0, OverlapDuration).Then(previousTrack.Stop);
    }

    /// <summary>Fades out the music.</summary>
    /// <param name="endVolume">Volume at the end of the fade, as a fraction of the normal volume.</param>
    void FadeOut(float endVolume, Action done)
    {
        Tweens.Stop(bgmInstance);
        var end = MathF.Min(bgmInstance.Volume, endVolume * (NowBGM?.volumeCorrectionRatio ?? 1));
        // If the music is muted, there is no need to wait for the fade.
        FadeTo(bgmInstance, end, Audio.VolumeOf(AudioGroup.Music) > 0 ? FadeSeconds : 0).Then(done);
    }

    static Tween FadeTo(AudioSource source, float volume, float seconds)
        => Tweens.Drive(source, "volume", () => source.Volume, v => source.Volume = v, volume, seconds).With(Ease.Linear);
}
