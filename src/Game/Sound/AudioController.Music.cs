namespace Kelto;

public sealed partial class AudioController
{
    const float FadeSeconds = 1, ReturnSeconds = 0.5f;

    // So much of a piece is still there when the next one begins, and rings out below its first bar: two rooms are one house.
    const float Remainder = 0.4f, RingSeconds = 2.5f;

    // Voices have to be heard over the music.
    const float Loudness = 0.7f;

    (AudioClip Clip, AudioOrder Order)? beginningBGM;
    (AudioSetting Music, float Time)? record;

    /// <summary>What plays, or is still stepping back.</summary>
    public AudioSetting? NowBGM { get; private set; }

    /// <summary>What begins after that.</summary>
    public AudioSetting? NextBGM { get; private set; }

    AudioSource bgmInstance => field ??= CreateGameObjectWithAudioSource("BgmAudioSource", AudioGroup.Music);

    /// <summary>The piece before.</summary>
    AudioSource ringing => field ??= CreateGameObjectWithAudioSource("RingingAudioSource", AudioGroup.Music);

    /// <summary>What plays the music, for films whose sound takes its place.</summary>
    public AudioSource GetBGMAudioSource() => bgmInstance;

    /// <inheritdoc cref="PlayBGM(AudioSetting?, bool, float)"/>
    public void PlayBGM(AudioClip? clip, bool forcePlay = false, float setTime = 0)
        => PlayBGM(new AudioSetting { clip = clip, loop = true, volumeCorrectionRatio = Loudness }, forcePlay, setTime);

    /// <summary>Changes the music as soon as what plays has stepped back. While a scene has yet to begin with its music, nothing else is played.</summary>
    /// <param name="forcePlay">Whether music that plays already begins anew.</param>
    /// <param name="setTime">Where it begins, in seconds.</param>
    public void PlayBGM(AudioSetting? clipSetting, bool forcePlay = false, float setTime = 0)
    {
        if (clipSetting?.clip is not { } clip || beginningBGM is not null) return;
        if (!bgmInstance.IsPlaying) Begin(clipSetting, setTime);
        else if (!forcePlay && setTime == 0 && NowBGM?.clip?.Name == clip.Name) Stay();
        else if (forcePlay || (NextBGM ?? NowBGM)?.clip?.Name != clip.Name)
        {
            NextBGM = clipSetting;
            FadeOut(Remainder, () => Begin(clipSetting, setTime));
        }
    }

    /// <summary>Announces the music of a new scene. What is less important does not take the place of what was announced.</summary>
    public void SetBeginningBGM(AudioClip? clip, AudioOrder order)
    {
        if (clip is not null && !(order < beginningBGM?.Order)) beginningBGM = (clip, order);
    }

    /// <summary>Plays what was announced.</summary>
    public void PlayBeginningBGM()
    {
        var clip = beginningBGM?.Clip;
        beginningBGM = null;
        PlayBGM(clip);
    }

    /// <summary>Remembers the music and how far it is, before something interrupts it. What steps back already is not wanted again.</summary>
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

    /// <summary>Lets the music come back softly after what has interrupted it.</summary>
    public void ReturnBGM()
    {
        if (NextBGM is not null || NowBGM is not { } music) return;
        Tweens.Stop(bgmInstance);
        bgmInstance.Volume = 0;
        FadeTo(bgmInstance, music.volumeCorrectionRatio, ReturnSeconds);
    }

    /// <summary>Takes over a new level, unless the music is switched off.</summary>
    public void AdjustBGMVolume(float newVolume) => Audio.SetVolume(AudioGroup.Music, Options.isBGMLevelChange ? newVolume : 0);

    void Begin(AudioSetting music, float time)
    {
        Tweens.Stop(bgmInstance);
        AdjustBGMVolume(Options.bgmLevel);
        (NowBGM, NextBGM) = (music, null);
        if (bgmInstance.IsPlaying) RingOut();
        bgmInstance.Stop();
        (bgmInstance.Clip, bgmInstance.Loops, bgmInstance.Volume, bgmInstance.Time) = (music.clip, music.loop, music.volumeCorrectionRatio, time);
        bgmInstance.Play();
        // What was interrupted comes back softly, for no tune begins there.
        if (time > 0) ReturnBGM();
    }

    /// <summary>What was to take its place does not come after all: the player has only passed through where that is played.</summary>
    void Stay()
    {
        if (NextBGM is null) return;
        NextBGM = null;
        Tweens.Stop(bgmInstance);
        FadeTo(bgmInstance, NowBGM!.volumeCorrectionRatio, ReturnSeconds);
    }

    void RingOut()
    {
        Tweens.Stop(ringing);
        (ringing.Clip, ringing.Loops, ringing.Volume, ringing.Time) = (bgmInstance.Clip, bgmInstance.Loops, bgmInstance.Volume, bgmInstance.Time);
        ringing.Play();
        FadeTo(ringing, 0, RingSeconds).Then(ringing.Stop);
    }

    /// <param name="rest">How much of it is left in the end.</param>
    void FadeOut(float rest, Action done)
    {
        Tweens.Stop(bgmInstance);
        var end = MathF.Min(bgmInstance.Volume, rest * (NowBGM?.volumeCorrectionRatio ?? 1));
        // Nobody waits for a silence to fade.
        FadeTo(bgmInstance, end, Audio.VolumeOf(AudioGroup.Music) > 0 ? FadeSeconds : 0).Then(done);
    }

    static Tween FadeTo(AudioSource source, float volume, float seconds)
        => Tweens.Drive(source, "volume", () => source.Volume, v => source.Volume = v, volume, seconds).With(Ease.Linear);
}
