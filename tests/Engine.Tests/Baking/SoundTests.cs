/*
 * Feeds small scores and sound recipes, written as text, through the baker and checks the audio
 * that comes out. Most tests call Bake, which turns one text into an AudioClip, and then Hear,
 * which decodes the clip into a Wave of left and right samples to measure loudness, pitch, length
 * or the seam of a loop. The tests of ornaments and keys stop earlier, at the notes of the score,
 * and the tuning test plays an instrument directly.
 */
using System.Text;
using Baker;
using Baker.Sounds;

namespace Engine.Tests;

public class SoundTests
{
    const string Score = """
        tempo 120
        do    G
        play  song song
        part  flute flute 4
        part  bass  bass  2
        [song]
        flute mf | 1 5 - 3 | 5 6 < - . f |
        bass     | 1 - 5, - |
        """;

    const string Recipe = """
        # a gate
        noise 450>2000 wide 1.1 for 0.28 rise 0.11
        play drum D2 at 0.1 for 0.3
        """;

    [Fact]
    public void MusicHasExpectedLengthAndLoudnessAndLoopsWithoutClick()
    {
        var clip = Bake("music/a.score", Score);
        Assert.Equal((8, 2), (clip.Length, clip.ChannelCount));
        var heard = Hear(clip);
        Assert.InRange(Loudness.OfMusic(heard), -19, -17);
        Assert.InRange(Loudness.OfMusic(Hear(Bake("music/a.score", "loud -6\n" + Score))), -25, -23);

        // The jump from the last sample back to the first is what a loop would make audible. It is
        // compared with the largest step inside the clip, so the limit adapts to the loudness of
        // the music.
        var steepest = heard.Left.Zip(heard.Left.Skip(1), (a, b) => Math.Abs(b - a)).Max();
        Assert.InRange(Math.Abs(heard.Left[0] - heard.Left[^1]), 0, steepest / 2);
    }

    [Fact]
    public void RepeatedBarsGetMoreOrnamentsWithinTheScale()
    {
        var score = ScoreReader.Read(Source("music/a.score", "play a a a a a a\npart flute flute 4\n[a]\nflute mf | 1 3 5 6 | 5 3 2 1 | 2 3 5 1 | 6 5 3 2 |"));
        var notes = Performer.Play(score, score.Parts[0]);
        // The section is played six times with equally many notes, so each chunk is one pass.
        // Later passes must have more grace notes on average than the first.
        var passes = notes.Chunk(notes.Count / 6).Select(pass => pass.Count(note => note.Grace > 0)).ToArray();
        Assert.True(passes[1..].Average() > passes[0], string.Join(' ', passes));
        // Grace is an offset from the pitch. Without a "do" line the scale starts at pitch class
        // 0, which leaves 0, 2, 4, 7 and 9 as the allowed classes.
        Assert.All(notes, note => Assert.Contains((int)(note.Pitch + note.Grace) % 12, (int[])[0, 2, 4, 7, 9]));
    }

    /// <summary>
    /// From G to D the way up is 7 semitones and the way down 5, so the section must move by -5.
    /// The first four notes are in the home key, the next four repeat them in the other key.
    /// </summary>
    [Theory]
    [InlineData("G", "A", 2)]
    [InlineData("G", "D", -5)]
    [InlineData("B", "C", 1)]
    [InlineData("C", "Bb", -2)]
    public void SectionChangesKeyByTheSmallerInterval(string key, string other, int higher)
    {
        var score = ScoreReader.Read(Source("music/a.score", $"do {key}\nplay a a@{other}\npart flute flute 4\n[a]\nflute 1 2 3 5"));
        var notes = score.Parts[0].Notes;
        Assert.Equal(notes[..4].Select(note => note.Pitch + higher), notes[4..].Select(note => note.Pitch));
        // There is no assertion here: the check passes if it throws nothing.
        Harmony.Check(Source("music/a.score", ""), score);
    }

    [Theory]
    [InlineData("zither", 0.4)]
    [InlineData("zither", 2)]
    [InlineData("lute", 0.4)]
    [InlineData("lute", 2)]
    [InlineData("bass", 0.4)]
    [InlineData("flute", 0.4)]
    [InlineData("fiddle", 0.4)]
    [InlineData("strings", 0.4)]
    public void InstrumentIsInTune(string name, double length)
    {
        // The pitch is found by shifting the wave against itself and taking the shift with the
        // best match. A shift of three periods instead of one makes the error of rounding to whole
        // samples three times smaller.
        const int turns = 3;
        var played = new Wave(Wave.Samples(3));
        Orchestra.Find(name).Play([new Note(0.1, length) { Pitch = 57 }], played, 0, new Baker.Sounds.RepeatableRandom(name));
        // Listen to the second half of the note. It contains several turns of the vibrato of a long note.
        var late = Enumerable.Range(turns * Wave.Rate / 230, 60)
            .MaxBy(late => Enumerable.Range(Wave.Samples(0.1 + length / 2), Wave.Samples(length / 2)).Sum(i => (double)played.Left[i] * played.Left[i + late]));
        // Pitch 57 is the A at 220 Hz. The limits allow an error of less than a tenth of a
        // semitone.
        Assert.InRange((double)turns * Wave.Rate / late, 218.8, 221.1);
    }

    [Fact]
    public void EffectStartsAtOnceWithStandardLoudness()
    {
        var heard = Hear(Bake("effects/a.sound", Recipe));
        Assert.InRange(Loudness.OfEffect(heard), -17.5, -15);
        // FindIndex returns -1 for a clip that stays silent, which also fails the range.
        Assert.InRange(Array.FindIndex(heard.Left, sample => Math.Abs(sample) > 0.01f), 0, Wave.Samples(0.05));
    }

    /// <summary>Layers with the same random numbers would sound like an echo in a metal pipe.</summary>
    [Fact]
    public void NoiseLayersDifferFromEachOther()
    {
        const string noise = "room 0\nnoise 900 for 0.5 rise 0.1";
        var (one, two) = (Hear(Bake("effects/a.sound", noise)).Left, Hear(Bake("effects/a.sound", noise + "\nnoise 900 for 0.5 rise 0.1")).Left);
        // The sums are normalized, so loudness has no influence. A second layer equal to the first
        // would give 1, while an independent one of the same power gives about 0.71.
        Assert.InRange(Alike(one, two) / Math.Sqrt(Alike(one, one) * Alike(two, two)), 0.4, 0.9);

        static double Alike(float[] a, float[] b) => a.Zip(b, (x, y) => (double)x * y).Sum();
    }

    [Fact]
    public void BackgroundSoundLoopsAndEffectHasSeveralVariations()
    {
        var place = Bake("places/a.sound", "noise 450>900 wide 1 for 3 rise 1 fall 2 times 4 every 1 spread 80\nloop 4");
        Assert.Equal((4, 2), (place.Length, place.ChannelCount));
        var heard = Hear(place);
        var steepest = heard.Left.Zip(heard.Left.Skip(1), (a, b) => Math.Abs(b - a)).Max();
        Assert.InRange(Math.Abs(heard.Left[0] - heard.Left[^1]), 0, steepest);

        var (one, three) = (Bake("effects/a.sound", Recipe), Bake("effects/a.sound", Recipe + "\ntakes 3\nleads"));
        Assert.Equal((3, true), (three.VariationCount, three.LowersMusic));
        // Three takes must not make the clip three times as long: its length stays close to that
        // of a single take.
        Assert.InRange(three.Length, one.Length - 0.1, one.Length + 0.3);
    }

    [Fact]
    public void RepeatsHaveTheRightNumberAndIrregularTimes()
    {
        var heard = Hear(Bake("places/a.sound", "noise 900 for 0.1 again 4 after 2\nroom 0\nloop 12"));
        var blocks = Loudness.PowerOfSegments(heard, 0.05).Select(power => Loudness.ToLufs(power) > -45).ToList();
        // A sound starts where a loud block of 0.05 seconds follows a quiet one. Block 0 has no
        // predecessor and is handled separately below. "again 4" adds four sounds to the first,
        // hence five starts.
        var starts = Enumerable.Range(1, blocks.Count - 1).Where(i => blocks[i] && !blocks[i - 1]).ToList();
        if (blocks[0]) starts.Insert(0, 0);
        Assert.Equal(5, starts.Count);
        Assert.True(starts.Zip(starts.Skip(1), (a, b) => b - a).Distinct().Count() > 1);
    }

    [Fact]
    public void VoiceSingsItsOwnLinesInsteadOfCommonOnes()
    {
        const string word = """
            sing maa 300 for 0.5 fall 0.1 force 0.7
            shi: sing 'oo 300 for 0.8 fall 0.1 force 0.7
            """;
        var sung = Sing(word);
        Assert.Equal(["ye_word", "shi_word"], sung.Select(baked => baked.Key));
        var (ye, shi) = (Hear(new AudioClip("ye", sung[0].Bytes)), Hear(new AudioClip("shi", sung[1].Bytes)));
        // The line with the prefix replaces the common one for that singer, so the lengths differ
        // by about 0.8 - 0.5 = 0.3 seconds. Its 300 Hz are multiplied by the singer's pitch of
        // 0.8, which gives 240 Hz, accepted within 5 percent.
        Assert.InRange(shi.Seconds - ye.Seconds, 0.2, 0.4);
        Assert.InRange(PitchOf(ye), 285, 315);
        Assert.InRange(PitchOf(shi), 228, 252);

        var error = Assert.ThrowsAny<Exception>(() => Sing(word.Replace("shi:", "shu:")));
        Assert.StartsWith("content/audio/voices/word.sound(2): ", error.Message);

        static Baked[] Sing(string word)
            => [.. new SoundSources().Plan([Source("voices/word.sound", word), Source("voices/singers.txt", "ye: pitch 1\nshi: pitch 0.8")]).Single().Bake()];
    }

    [Theory]
    [InlineData("a.score", "6 <", "4 <", "(7): ")]
    [InlineData("a.score", "1 5 -", "1 5", "(7): ")]
    [InlineData("a.score", "1 - 5,", "7, - 5,", "(8): ")]
    [InlineData("a.score", "part  bass  bass", "part  bass  tuba", "(5): ")]
    [InlineData("a.score", "tempo 120", "tempo", "(1): ")]
    [InlineData("a.score", "play  song", "play  dance", "(3): ")]
    [InlineData("a.score", "play  song song", "", "(0): ")]
    [InlineData("a.score", "play  song", "play  song@H", "(3): ")]
    [InlineData("a.score", "do    G", "do    H", "(2): ")]
    [InlineData("a.score", "- 5, - |", "- 5, - | % | % |", "(7): ")]
    [InlineData("a.sound", "wide", "width", "(2): ")]
    [InlineData("a.sound", "450>2000", "450>2,5", "(2): ")]
    [InlineData("a.sound", "D2", "H2", "(3): ")]
    public void FaultyLineIsReportedWithItsNumber(string name, string right, string wrong, string place)
    {
        var text = name.EndsWith(".score") ? Score : Recipe;
        var error = Assert.ThrowsAny<Exception>(() => Bake(name, text.Replace(right, wrong)));
        Assert.StartsWith($"content/audio/{name}{place}", ((error as AggregateException)?.InnerExceptions[0] ?? error).Message);
    }

    /// <summary>
    /// Both calls of Single require that one source gives exactly one clip.
    /// </summary>
    static AudioClip Bake(string name, string text)
        => new(name, new SoundSources().Plan([Source(name, text)]).Single().Bake().Single().Bytes);

    static SourceFile Source(string name, string text) => new("audio/" + name, Encoding.UTF8.GetBytes(text));

    /// <summary>Returns the pitch in the middle of a sound, in Hz.</summary>
    static double PitchOf(Wave wave)
    {
        // The second argument of Range is a count, so the shifts reach from 1/600 to about 1/120
        // of a second. The wave must be long enough for 3000 samples plus the longest shift after
        // this start.
        var from = Wave.Samples(0.25);
        return (double)Wave.Rate / Enumerable.Range(Wave.Rate / 600, Wave.Rate / 150)
            .MaxBy(late => Enumerable.Range(from, 3000).Sum(i => wave.Left[i] * wave.Left[i + late]));
    }

    static Wave Hear(AudioClip clip)
    {
        var samples = new AudioReader(clip).ReadAll();
        var wave = new Wave(clip.SampleCount);
        // Samples of the channels alternate. Sample 5 of a stereo clip is read from 10 and 11; in
        // a mono clip both indexes are 5, so both sides get the same sound.
        for (var i = 0; i < wave.Length; i++)
            (wave.Left[i], wave.Right[i]) = (samples[i * clip.ChannelCount] / 32768f, samples[(i + 1) * clip.ChannelCount - 1] / 32768f);
        return wave;
    }
}
