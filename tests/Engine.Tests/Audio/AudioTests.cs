/*
 * Checks sound files, playback, mixing and loudness without an audio device. Tests of time and
 * state move the world with world.Step, while tests of the sound itself call Mixer.Mix and examine
 * the samples. Tone creates a sine, Clip wraps it in an AudioClip, and GetPeak mixes for a while
 * and returns the loudest sample. GetPeak also lets time pass, so several tests call it just to
 * wait and ignore its result.
 */
namespace Engine.Tests;

public sealed class AudioTests : IDisposable
{
    /// <summary>
    /// A 200 Hz tone has two whole periods in 10 ms. So clips of these lengths loop without a jump,
    /// and equal tones that start whole buffers apart add up exactly.
    /// </summary>
    const double Frequency = 200;

    readonly World world = new();
    /// <summary>
    /// Initializers run in the order of the text, so the world exists before this object is
    /// created.
    /// </summary>
    readonly AudioSource source = new SceneObject("Source").Add<AudioSource>();

    public void Dispose() => world.Dispose();

    /// <summary>Short sounds are decoded when they are loaded, long ones during playback.</summary>
    [Theory]
    [InlineData(0.5, 1)]
    [InlineData(7, 2)]
    public void SoundSurvivesCompressionAndBrokenFilesAreRejected(double seconds, int channelCount)
    {
        var samples = Tone(seconds, channelCount);
        var file = AudioFile.Write(samples, channelCount, loops: true);
        // A sample has 2 bytes, so this demands at most an eighth of the raw size.
        Assert.InRange(file.Length, 0, samples.Length / 4);

        var clip = new AudioClip("tone", file);
        Assert.Equal(seconds, clip.Length, 0.0001);
        AssertNear(samples, new AudioReader(clip).ReadAll());

        // Read a block in the middle, then the last one and the first two, as a loop does.
        var (reader, last) = (new AudioReader(clip), (clip.SampleCount - 1) / AudioFile.BlockLength);
        // The jumps back and forth show that a block can be decoded without the one before it.
        foreach (var block in (int[])[last / 2, last, 0, 1])
        {
            var start = block * AudioFile.BlockLength * channelCount;
            // The last block can be shorter than BlockLength, so the comparison ends with the
            // samples.
            var expected = samples.AsSpan(start, Math.Min(AudioFile.BlockLength * channelCount, samples.Length - start)).ToArray();
            AssertNear(expected, reader.Read(block)[..expected.Length].ToArray());
        }

        Assert.Throws<ContentException>(() => new AudioClip("cut off", file[..^9]));
        Assert.Throws<ContentException>(() => new AudioClip("other", [.. "no sound at all"u8]));
    }

    [Fact]
    public void SoundsTakeSameTimeWithoutAudioDevice()
    {
        source.Clip = Clip(1);
        source.Play();
        source.PlayOnce(Clip(0.2), 0.5f);
        // 15 steps are half a second, so a step lasts 1/30 second.
        world.Step(15);
        Assert.Equal(0.5f, source.Time, 0.01f);

        source.Pause();
        // Two seconds are longer than the clip, so a pause that did not hold would end it. Setting
        // the time must not resume it either.
        world.Step(60);
        source.Time = source.Time;
        Assert.False(source.IsPlaying);
        source.Resume();
        Assert.True(source.IsPlaying);
        Assert.Equal(0.5f, source.Time, 0.01f);

        // A long frame also advances the sound by its full duration.
        world.Step(1, seconds: 0.45f);
        Assert.True(source.IsPlaying);
        // 0.5 + 0.45 is 0.95, still inside the clip of one second. Three more steps make 1.05, so
        // it ends and Time returns to 0.
        world.Step(3);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, source.Time);

        source.Loops = true;
        source.Time = 0.9f;
        // Play starts from the beginning in spite of the time set before. The 15 steps just use up
        // the delay, so Time is still near 0.
        source.Play(delay: 0.5f);
        world.Step(15);
        Assert.Equal(0, source.Time, 0.01f);
        source.Time = 0.9f;
        // 0.9 + 0.2 passes the end of the loop and continues at 0.1.
        world.Step(6);
        Assert.Equal(0.1f, source.Time, 0.01f);

        source.PlayOnce(Clip(10));
        // IsPlaying also covers sounds from PlayOnce, which go on without a Clip until Stop.
        source.Clip = null;
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);

        source.PlayOnce(Clip(10));
        source.Object.ActiveSelf = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void StoppingOrChangingSoundDoesNotCrackle()
    {
        source.Clip = Clip(0.5);
        source.Loops = true;
        source.Play();
        var samples = new List<float>();
        Action[] changes =
        [
            () => { }, () => Audio.SetVolume(AudioGroup.Effects, 0.3f), () => source.Volume = 0, () => (source.Volume, source.Group) = (1, AudioGroup.Music),
            source.Pause, source.Resume, () => source.Time = 0.123f, () => source.Time = 0.1f, () => source.PlayOnce(Clip(1)), source.Stop,
        ];
        var buffer = new float[2400];
        foreach (var change in changes)
        {
            change();
            for (var i = 0; i < 30; i++)
            {
                Mixer.Mix(buffer);
                // Left and right samples alternate in the buffer. Taking one channel makes
                // neighbours in the list follow each other in time.
                samples.AddRange(buffer.Where((_, i) => i % 2 == 0));
            }
        }
        // The largest step between two samples of a sine with amplitude 1. A crackle would be a
        // larger one, and the lower bound below proves that the tone was heard at all.
        var steepest = 2 * Math.PI * Frequency / AudioFile.Rate;
        Assert.InRange(samples.Zip(samples.Skip(1), (a, b) => Math.Abs(a - b)).Max(), steepest / 2, steepest * 1.2);
        // One tone reaches 16000 / 32767, about 0.49, so this peak needs the tone and the PlayOnce
        // sound together.
        Assert.InRange(samples.Max(), 0.81, 0.82001);
        Assert.Equal(0, samples[^1]);
    }

    [Fact]
    public void EqualSimultaneousSoundsPlayOnceSlightlyLouder()
    {
        source.Volume = 0.2f;
        Assert.Equal(0.2 * 16000 / short.MaxValue, GetPeakOfEqualSounds(1), 0.001);
        Assert.Equal(Math.Sqrt(2) * GetPeakOfEqualSounds(1), GetPeakOfEqualSounds(2), 0.001);
        // Twenty sounds would reach 4.5 times the peak by the square root, but the gain ends at
        // 1.5.
        Assert.Equal(1.5 * GetPeakOfEqualSounds(1), GetPeakOfEqualSounds(20), 0.001);

        float GetPeakOfEqualSounds(int count)
        {
            source.Stop();
            // Stop and Skip keep the sounds of the previous measurement out of this one.
            Mixer.Skip(1);
            var (clip, buffer) = (Clip(0.2), new float[9600]);
            for (var i = 0; i < count; i++) source.PlayOnce(clip);
            Mixer.Mix(buffer);
            return buffer.Max();
        }
    }

    /// <summary>If the same sound starts too often, the oldest one stops.</summary>
    [Fact]
    public void AtMostFourEqualSoundsPlayTogether()
    {
        source.Volume = 0.1f;
        var clip = Clip(3);
        for (var i = 0; i < 7; i++)
        {
            source.PlayOnce(clip);
            GetPeak(0.05);
        }
        // The starts are 10 periods apart, so the tones add up: four make about 0.195, while seven
        // would make 0.34.
        Assert.Equal(4 * 0.1 * 16000 / short.MaxValue, GetPeak(0.05), 0.01);
    }

    [Fact]
    public void SoundVariationsAlternate()
    {
        short[] variations = [.. from loudness in (double[])[0.25, 0.5, 1] from sample in Tone(0.2, 1) select (short)(sample * loudness)];
        var clip = new AudioClip("step", AudioFile.Write(variations, 1, loops: false, variationCount: 3));
        // The file holds three variations of 0.2 seconds, and Length is that of one.
        Assert.Equal(0.2, clip.Length, 0.001);
        var last = 0f;
        for (var i = 0; i < 12; i++)
        {
            source.PlayOnce(clip);
            var now = GetPeak(0.3);
            // The variations differ at least by a factor of 2, so a peak near the last one means
            // that the same variation came twice in a row. The first round passes, because nothing
            // is below 0.
            Assert.False(now > last * 0.7 && now < last * 1.4, $"{last}, then {now}");
            last = now;
        }
    }

    [Fact]
    public void VoiceLowersMusicUnlessItsSourceForbidsIt()
    {
        var speaker = new SceneObject("Speaker").Add<AudioSource>();
        speaker.Group = AudioGroup.Voices;
        (source.Group, source.Clip, source.Loops, source.Volume) = (AudioGroup.Music, Clip(1), true, 0.5f);
        source.Play();
        var alone = GetPeak(0.5);
        // The clip is silent, so the peak contains just the music, and it is the playing voice
        // that lowers it, not its loudness.
        speaker.PlayOnce(new AudioClip("whisper", new short[AudioFile.Rate], 1));
        GetPeak(0.5);
        Assert.InRange(GetPeak(0.3), alone * 0.4f, alone * 0.7f);
        GetPeak(2);
        Assert.Equal(alone, GetPeak(0.5), 0.01f);

        speaker.VoicesLowerMusic = false;
        speaker.PlayOnce(new AudioClip("whisper", new short[AudioFile.Rate], 1));
        Assert.Equal(alone, GetPeak(0.5), 0.01f);
    }

    /// <summary>A loud sound, such as a blow, lowers the music. A quiet one, such as a step, does not.</summary>
    [Fact]
    public void LoudSoundsLowerMusic()
    {
        var striker = new SceneObject("Striker").Add<AudioSource>();
        (source.Group, source.Clip, source.Loops, source.Volume) = (AudioGroup.Music, Clip(1), true, 0.3f);
        source.Play();
        var alone = GetPeak(0.5);
        Assert.Equal(alone, GetMusicPeakAfterSound(0.1f), 0.01f);
        Assert.InRange(GetMusicPeakAfterSound(0.8f), alone * 0.4f, alone * 0.7f);
        GetPeak(2);
        Assert.Equal(alone, GetPeak(0.5), 0.01f);

        float GetMusicPeakAfterSound(float loudness)
        {
            striker.PlayOnce(Clip(0.3), loudness);
            // Waits until the sound of 0.3 seconds is over, so that the next peak is that of the
            // music while it is still low.
            GetPeak(0.32);
            return GetPeak(0.03);
        }
    }

    [Fact]
    public void LimiterLowersLoudSoundAndRecovers()
    {
        source.Clip = Clip(2);
        source.Play();
        // These are eight separate clips, because repeated starts of one clip are held down by
        // other rules. Each lasts as long as one buffer, 0.05 seconds.
        var (buffer, others) = (new float[4800], Enumerable.Range(0, 8).Select(_ => Clip(0.05)).ToArray());
        Mixer.Mix(buffer);
        var alone = buffer.Max();
        foreach (var other in others) source.PlayOnce(other);
        Mixer.Mix(buffer);
        // Nine tones of 0.49 would add up to about 4.4.
        Assert.Equal(0.6f, buffer.Max(), 0.001f);

        // At first, the limiter also lowers the tone itself. After half a second, the tone is as loud as before.
        Mixer.Mix(buffer);
        Assert.True(buffer.Max() < alone * 0.8f);
        for (var i = 0; i < 10; i++) Mixer.Mix(buffer);
        Assert.Equal(alone, buffer.Max(), 0.01f);
    }

    [Fact]
    public void LoudEffectsLeaveRoomForMusic()
    {
        var music = new SceneObject("Music").Add<AudioSource>();
        (music.Group, music.Clip, music.Loops) = (AudioGroup.Music, new AudioClip("constant", [.. Enumerable.Repeat((short)10000, AudioFile.Rate)], 1), true);
        music.Play();
        GetPeak(0.5);
        for (var i = 0; i < 8; i++) source.PlayOnce(Clip(1));
        GetPeak(0.3);
        // The music only moves the loud sounds up. If the music were pressed down with them, their lowest sample would be near -0.6, too.
        var buffer = new float[4800];
        Mixer.Mix(buffer);
        // Tones swing equally to both sides of 0, so the middle of the range is what the music
        // adds. Alone, it would be 10000 / 32767, about 0.31.
        Assert.InRange((buffer.Max() + buffer.Min()) / 2, 0.15f, 0.25f);
    }

    /// <summary>Mixes sound for this many seconds, as an audio device does, and returns the highest amplitude.</summary>
    static float GetPeak(double seconds)
    {
        // 960 values are 480 for each of two channels, a hundredth of a second.
        var (loudest, buffer) = (0f, new float[960]);
        for (var i = 0; i < seconds * 100; i++)
        {
            Mixer.Mix(buffer);
            loudest = MathF.Max(loudest, buffer.Max());
        }
        return loudest;
    }

    /// <summary>
    /// Compression loses detail, so the root of the mean squared error may reach 500, against an
    /// amplitude of 16000.
    /// </summary>
    static void AssertNear(short[] expected, short[] actual)
        => Assert.InRange(Math.Sqrt(expected.Zip(actual, (a, b) => Math.Pow(a - b, 2)).Average()), 0, 500);

    static AudioClip Clip(double seconds) => new("tone", Tone(seconds, 1), 1);

    /// <summary>
    /// Channel 0 has 200 Hz and channel 1 has 270 Hz, so exchanged channels would be noticed. With
    /// two channels, i = 5 is frame 2 of channel 1.
    /// </summary>
    static short[] Tone(double seconds, int channelCount)
        => [.. Enumerable.Range(0, (int)(seconds * AudioFile.Rate) * channelCount)
            .Select(i => (short)(16000 * Math.Sin(2 * Math.PI * (i % channelCount * 70 + Frequency) * (i / channelCount) / AudioFile.Rate)))];
}
