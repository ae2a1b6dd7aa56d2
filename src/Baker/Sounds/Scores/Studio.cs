namespace Baker.Sounds;

/// <summary>Plays and mixes a score.</summary>
static class Studio
{
    const double Usual = -18;
    const double Ceiling = 0.84;
    const double RingOut = 7;

    /// <summary>Seconds before the first beat, for those who come a little early.</summary>
    const double Early = 0.5;

    public static Wave Record(Score score)
    {
        var length = Wave.Samples(score.Beats * 60 / score.Tempo);
        var mix = Mix(score, length + Wave.Samples(Early + RingOut));
        GC.Collect(); // Each mix leaves hundreds of megabytes, which would gather to gigabytes.
        if (score.Once) return Master(Fade(mix, Early - score.Wait), score.Loud);

        var loop = mix.Loop(length, QuietStart(mix, length));
        Leveller.Ride(loop);
        return Master(loop, score.Loud);
    }

    /// <summary>All parts together in their room.</summary>
    static Wave Mix(Score score, int whole)
    {
        var (played, dry, room, hall) = (new Wave(whole), new Wave(whole), new Wave(whole), new Wave(whole));
        foreach (var part in score.Parts)
        {
            var gain = Play(score, part, played);
            dry.Add(played, gain);
            room.Add(played, gain * part.Room / 100);
            hall.Add(played, gain * part.Hall / 100);
        }
        Parallel.Invoke(() => Reverb.Room.Answer(room), () => Reverb.Hall.Answer(hall));
        dry.Add(room, 1);
        dry.Add(hall, 1);
        Biquad.LowCut(dry, 32);
        Biquad.Brighten(dry, 5000, 5);
        return dry;
    }

    /// <summary>Plays one part alone and dry, and says what makes it as loud as the score wants it.</summary>
    static double Play(Score score, Part part, Wave played)
    {
        played.Clear();
        Orchestra.Find(part.Instrument).Play(Performer.Play(score, part, Early), played, part.Pan / 100, new Chance(part.Name));
        return Decibel.ToGain(part.Level - 24 - Loudness.Whole(played));
    }

    static Wave Master(Wave wave, double loud)
    {
        for (var round = 0; round < 2; round++)
        {
            wave.Scale(Decibel.ToGain(Usual + loud - Loudness.Whole(wave)));
            Limiter.Press(wave, Ceiling);
        }
        return wave;
    }

    /// <summary>A moment just before the first beat when both sides are near zero, so that the piece does not begin with a click.</summary>
    static int QuietStart(Wave wave, int length)
        => Enumerable.Range(Wave.Samples(Early) - 500, 500)
            .MinBy(i => Math.Abs(wave.Left[i] + wave.Left[i + length]) + Math.Abs(wave.Right[i] + wave.Right[i + length]));

    /// <summary>Fades in just before the first beat and ends where nothing is heard any more.</summary>
    static Wave Fade(Wave wave, double from)
    {
        var end = wave.Length - 1;
        while (Math.Abs(wave.Left[end]) + Math.Abs(wave.Right[end]) < 0.0015) end--;
        var cut = wave.Cut(Wave.Samples(from), end);
        var (rise, fade) = (Wave.Samples(0.04), Wave.Samples(0.6));
        for (var i = 0; i < rise; i++)
        {
            cut.Left[i] *= (float)i / rise;
            cut.Right[i] *= (float)i / rise;
        }
        for (var i = 0; i < fade; i++)
        {
            cut.Left[^(i + 1)] *= (float)i / fade;
            cut.Right[^(i + 1)] *= (float)i / fade;
        }
        return cut;
    }
}
