/*
 * Checks how AudioController changes, fades, pauses and resumes music, and how voices and sound
 * effects overlap, end or get dropped. The tests send requests, let simulated time pass with
 * world.Step, and then read the current and pending track, the music source or the mixed samples.
 * The accepted positions imply about 30 steps per second and a fade of about one second before the
 * next track takes over, so step counts and ranges must be changed together.
 */
namespace Kelto.Tests;

public sealed class AudioControllerTests : IDisposable
{
    /// <summary>
    /// Field initializers run in this order, so the world exists before Instance is read. xUnit
    /// creates the class anew for each test, so no test continues in the world of another.
    /// </summary>
    readonly World world = new();
    readonly AudioController audio = AudioController.Instance!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void LastRequestedMusicIsPlayed()
    {
        audio.PlayBGM(Clip("road"));
        world.Step(3);
        audio.PlayBGM(Clip("battle"));
        world.Step(15);
        Assert.Equal(("road", "battle"), (audio.NowBGM!.clip!.Name, audio.NextBGM!.clip!.Name));

        audio.PlayBGM(Clip("road"), setTime: 2);
        world.Step(32);
        // An uninterrupted track would be at about 1.7 seconds after 50 steps. A position of at
        // least 2 shows that setTime was applied, although the same track was still current.
        Assert.Equal(("road", null), (audio.NowBGM!.clip!.Name, audio.NextBGM));
        Assert.InRange(Music.Time, 2, 2.2f);

        // A track that is already playing continues, unless <c>forcePlay</c> is true.
        audio.PlayBGM(Clip("road"));
        world.Step(45);
        Assert.InRange(Music.Time, 3.4f, 3.8f);
        audio.PlayBGM(Clip("road"), forcePlay: true);
        world.Step(45);
        // Of these 1.5 seconds, about one is spent on the fade, and the restarted track gets the
        // rest. Without a restart, the position would be about 5.
        Assert.InRange(Music.Time, 0, 0.6f);
        Assert.Equal(audio.NowBGM!.volumeCorrectionRatio, Music.Volume);

        // If the music changes back during the fade, the current track continues.
        audio.PlayBGM(Clip("battle"));
        audio.PlayBGM(Clip("road"));
        world.Step(60);
        Assert.Equal(("road", null, audio.NowBGM!.volumeCorrectionRatio), (audio.NowBGM.clip!.Name, audio.NextBGM, Music.Volume));
        // Half a second before the requests plus 60 steps gives about 2.5. A restart after a fade
        // would give about 1.
        Assert.InRange(Music.Time, 2, 3);
    }

    [Fact]
    public void PreviousTrackFadesOutDuringNextOne()
    {
        audio.PlayBGM(new AudioClip("road", [.. Enumerable.Repeat((short)9000, 10 * AudioFile.Rate)], 1));
        world.Step(3);
        var whole = Hear();
        audio.PlayBGM(Clip("silence"));
        world.Step(33);
        Assert.Equal("silence", audio.NowBGM!.clip!.Name);
        // The new track is silent, so this is the rest of the old one, which is still audible
        // after NowBGM has changed. Its samples are all equal, so one mixed sample is enough to
        // compare volumes.
        Assert.InRange(Hear() / whole, 0.3f, 0.45f);
        world.Step(90);
        Assert.Equal(0, Hear());

        static float Hear()
        {
            var sound = new float[960];
            Mixer.Mix(sound);
            Mixer.Mix(sound);
            return sound[^1];
        }
    }

    [Fact]
    public void MutedMusicStillChanges()
    {
        ConfigTools.LoadUserConfig();
        ConfigTools.UserConfig!.optionSetting.isBGMLevelChange = false;
        audio.PlayBGM(Clip("road"));
        audio.PlayBGM(Clip("battle"));
        world.Step(2);
        // Two steps are enough here, because a muted track is replaced without the usual fade.
        Assert.Equal(("battle", 0), (audio.NowBGM!.clip!.Name, Audio.VolumeOf(AudioGroup.Music)));
        ConfigTools.UserConfig.optionSetting.isBGMLevelChange = true;
        audio.AdjustBGMVolume(0.5f);
        Assert.Equal(0.5f, Audio.VolumeOf(AudioGroup.Music));
    }

    [Fact]
    public void SceneStartsWithMostImportantAnnouncedMusic()
    {
        audio.SetBeginningBGM(Clip("main"), AudioOrder.Base);
        audio.SetBeginningBGM(Clip("map"), AudioOrder.General);
        // The lower order is announced both before and after the higher one, so neither the first
        // nor the last announcement wins by its position.
        audio.SetBeginningBGM(Clip("main"), AudioOrder.Base);
        audio.PlayBGM(Clip("road"));
        Assert.Null(audio.NowBGM);

        audio.PlayBeginningBGM();
        Assert.Equal("map", audio.NowBGM!.clip!.Name);
        audio.PlayBeginningBGM();
        world.Step(5);
        Assert.Null(audio.NextBGM);
    }

    [Fact]
    public void InterruptedMusicContinuesAtSamePosition()
    {
        audio.PlayBGM(Clip("road"));
        world.Step(60);
        audio.RecordBGM();
        audio.PlayBGM(Clip("story"));
        world.Step(60);
        audio.PlayRecordBGM();
        world.Step(32);
        Assert.Equal("road", audio.NowBGM!.clip!.Name);
        Assert.InRange(Music.Time, 2, 2.2f);

        // The next story begins while the music of the previous one is still fading out.
        audio.PlayBGM(Clip("story"));
        world.Step(60);
        audio.PlayRecordBGM();
        // NowBGM is still "story" here and "road" is pending. The record must take the pending
        // track, or the last PlayRecordBGM would bring back "story".
        audio.RecordBGM();
        audio.PlayBGM(Clip("tale"));
        world.Step(60);
        audio.PlayRecordBGM();
        world.Step(60);
        Assert.Equal("road", audio.NowBGM!.clip!.Name);

        audio.PauseBGM(isFade: true);
        world.Step(60);
        var stopped = Music.Time;
        world.Step(30);
        Assert.Equal(stopped, Music.Time);
        audio.ContinueBGM();
        world.Step(1);
        Assert.True(Music.IsPlaying);
        Assert.Equal(audio.NowBGM!.volumeCorrectionRatio, Music.Volume);

        audio.ReturnBGM();
        // ReturnBGM starts silently and reaches full volume within 20 steps, while ContinueBGM has
        // full volume after one.
        Assert.Equal(0, Music.Volume);
        world.Step(20);
        Assert.Equal(audio.NowBGM!.volumeCorrectionRatio, Music.Volume);
    }

    [Fact]
    public void VoicesOverlapUnlessOneStopsOthers()
    {
        List<string> said = [];
        audio.PlayVoice(Clip("hey", 1), out var first, () => said.Add("hey"), bStopOthers: false, bCanbebreak: false);
        audio.PlayVoice(Clip("ha", 0.5f), out var second, () => said.Add("ha"), bStopOthers: false, bCanbebreak: true);
        Assert.Equal((0, 1), (first, second));
        Assert.True(audio.IsAnyCannotBeBreakVoice());
        world.Step(17);
        Assert.Equal(["ha"], said);

        audio.PlayVoice(Clip("oh", 1), out var third, () => said.Add("oh"), bStopOthers: true, bCanbebreak: true);
        Assert.Equal(0, third);
        Assert.False(audio.IsAnyCannotBeBreakVoice());
        world.Step(32);
        // After 49 steps, "hey" would have ended too. Its absence shows that a stopped voice does
        // not run its action, even if it was started with bCanbebreak: false.
        Assert.Equal(["ha", "oh"], said);

        audio.PlayVoice(null, out var nothing, () => said.Add("nothing"), bStopOthers: false, bCanbebreak: true);
        audio.StopVoice(nothing);
        Assert.Equal((-1, "nothing"), (nothing, said[^1]));
    }

    [Fact]
    public void OnlyLastSoundEffectRunsItsAction()
    {
        List<string> ended = [];
        audio.PlaySE(Clip("coins", 0.5f), () => ended.Add("coins"));
        audio.PlaySE(Clip("page", 0.5f), () => ended.Add("page"));
        world.Step(20);
        // The cast selects the overload for clips, since another one takes a name. Without a clip,
        // the action runs at once, before any step.
        audio.PlaySE((AudioClip?)null, () => ended.Add("nothing"));
        Assert.Equal(["page", "nothing"], ended);
    }

    /// <summary>Files are not loaded while the window is inactive. When the player returns, the moment of the sound has passed.</summary>
    [Fact]
    public void SoundThatIsLoadedTooLateIsDropped()
    {
        GameContent.Open();
        Focus.Set(false);
        var late = audio.PlaySE("coins");
        world.Step(30);
        Focus.Set(true);
        world.Run(() => late);
        Assert.Null(audio.Object.Child("SeAudioSource"));
        world.Run(() => audio.PlaySE("coins"));
        Assert.True(audio.Object.Child("SeAudioSource")!.Get<AudioSource>()!.IsPlaying);
    }

    [Fact]
    public void SoundVolumeAndPanDependOnPosition()
    {
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        var (left, right) = Hear(new Vector3(-6, 0, 6));
        Assert.True(left > right * 1.5f && right > 0, $"{left}, {right}");
        Assert.True(Hear(new Vector3(0, 0, 5)).Left > Hear(new Vector3(0, 0, 30)).Left * 1.3f);

        (float Left, float Right) Hear(Vector3 place)
        {
            var sound = new float[9600];
            audio.StopSE();
            Mixer.Mix(sound);
            audio.PlaySE(new AudioClip("blow", [.. Enumerable.Repeat((short)9000, 9600)], 1), place);
            // The buffer alternates between left and right, so its last two values are the final
            // sample of both channels.
            Mixer.Mix(sound);
            return (sound[^2], sound[^1]);
        }
    }

    AudioSource Music => audio.Object.Child("BgmAudioSource")!.Get<AudioSource>()!;

    static AudioClip Clip(string name, float seconds = 10) => new(name, AudioFile.Write(new short[(int)(seconds * AudioFile.Rate)], 1, loops: false));
}
