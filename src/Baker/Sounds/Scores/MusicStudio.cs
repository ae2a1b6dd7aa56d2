namespace Baker.Sounds;

/// <summary>Turns a score into music: plays all its parts, mixes them, and adds reverb.</summary>
static class MusicStudio
{
    /// <summary>Loudness of music, in LUFS (dB, adapted to human hearing).</summary>
    const double MusicLoudness = -18;

    /// <summary>Highest allowed value of a sample. Samples are between -1 and 1.</summary>
    const double MaxSample = 0.84;

    /// <summary>Time after the last beat in which the last notes fade, in seconds.</summary>
    const double LastDecay = 7;

    /// <summary>Time before the first beat, in seconds. It is needed because some players start slightly early.</summary>
    const double LeadTime = 0.5;

    /// <summary>Maximum number of parts that are played at the same time. The recording of each part needs tens of megabytes.</summary>
    const int MaxParallelParts = 4;

    public static Wave Perform(Score score)
    {
        var length = Wave.Samples(score.Beats * 60 / score.Tempo);
        var mix = Mix(score, length + Wave.Samples(LeadTime + LastDecay));
        GC.Collect(); // Free the memory of the last mix, which is hundreds of megabytes.
        if (score.PlaysOnce) return Master(Fade(mix, LeadTime - score.LeadIn), score.LoudnessOffset);

        var loop = mix.Loop(length, QuietStart(mix, length));
        Leveller.Level(loop);
        return Master(loop, score.LoudnessOffset);
    }

    /// <summary>Plays all parts of the score, and returns their mix with reverb.</summary>
    static Wave Mix(Score score, int length)
    {
        var (dry, room, hall) = (new Wave(length), new Wave(length), new Wave(length));
        foreach (var (part, played, gain) in PlayParts(score, length))
        {
            dry.Add(played, gain);
            room.Add(played, gain * part.Room / 100);
            hall.Add(played, gain * part.Hall / 100);
        }
        Parallel.Invoke(() => Reverb.Room.Apply(room), () => Reverb.Hall.Apply(hall));
        dry.Add(room, 1);
        dry.Add(hall, 1);
        Biquad.LowCut(dry, 32);
        Biquad.Brighten(dry, 5000, 5);
        return dry;
    }

    /// <summary>Plays several parts in parallel, without reverb, and returns them in the order of the score.</summary>
    /// <returns>For each part, its recording, and the factor for its volume that gives it the loudness from the score.</returns>
    static IEnumerable<(Part Part, Wave Played, double Gain)> PlayParts(Score score, int length)
    {
        var playing = new Queue<Task<(Part, Wave, double)>>();
        foreach (var part in score.Parts)
        {
            if (playing.Count == MaxParallelParts) yield return playing.Dequeue().GetAwaiter().GetResult();
            playing.Enqueue(Task.Run(() =>
            {
                var played = new Wave(length);
                Orchestra.Find(part.Instrument).Play(Performer.Play(score, part, LeadTime), played, part.Pan / 100, new RepeatableRandom(part.Name));
                return (part, played, Decibel.ToGain(part.Level - 24 - Loudness.OfMusic(played)));
            }));
        }
        while (playing.TryDequeue(out var last)) yield return last.GetAwaiter().GetResult();
    }

    static Wave Master(Wave wave, double loudnessOffset)
    {
        for (var round = 0; round < 2; round++)
        {
            wave.Scale(Decibel.ToGain(MusicLoudness + loudnessOffset - Loudness.OfMusic(wave)));
            Limiter.Compress(wave, MaxSample);
        }
        return wave;
    }

    /// <summary>
    /// Returns the number of a sample just before the first beat. Both channels are near zero there, so that a loop can start without a click.
    /// </summary>
    static int QuietStart(Wave wave, int length)
        => Enumerable.Range(Wave.Samples(LeadTime) - 500, 500)
            .MinBy(i => Math.Abs(wave.Left[i] + wave.Left[i + length]) + Math.Abs(wave.Right[i] + wave.Right[i + length]));

    /// <summary>Cuts the piece out of the mix, without the silence at its end. Fades it in at the start and out at the end.</summary>
    /// <param name="from">Start of the piece in the mix, in seconds.</param>
    static Wave Fade(Wave wave, double from)
    {
        var end = wave.Length - 1;
        while (Math.Abs(wave.Left[end]) + Math.Abs(wave.Right[end]) < 0.0015) end--;
        var cut = wave.Cut(Wave.Samples(from), end);
        var rise = Wave.Samples(0.04);
        for (var i = 0; i < rise; i++)
        {
            cut.Left[i] *= (float)i / rise;
            cut.Right[i] *= (float)i / rise;
        }
        return cut.FadeOut(0.6);
    }
}
