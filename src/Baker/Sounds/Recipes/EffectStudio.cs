namespace Baker.Sounds;

/// <summary>Creates a sound effect from its recipe.</summary>
static class EffectStudio
{
    /// <summary>Loudness of all effects, in LUFS (dB, adapted to human hearing). A recipe can change it.</summary>
    const double EffectLoudness = -16;

    /// <summary>Highest allowed value of a sample. Samples are between -1 and 1.</summary>
    const double MaxSample = 0.84;

    /// <summary>Time before the effect, in seconds, because some instruments start early. The silence is cut off afterwards.</summary>
    const double LeadTime = 0.06;

    /// <summary>
    /// Strength of the random differences between the variations of an effect, from 0 to 1. A layer with a larger <see cref="Layer.Stray"/> keeps its own
    /// value.
    /// </summary>
    const double VariationStray = 0.16;

    /// <summary>
    /// A layer can play a series of sounds several times, see <see cref="Layer.Again"/>. This is the largest random change of the time between two series, as a
    /// fraction of that time.
    /// </summary>
    const double RepeatTimingError = 0.3;

    /// <summary>Returns one variation of an effect.</summary>
    /// <param name="variation">Number of the variation, from 0.</param>
    public static Wave Make(Recipe recipe, int variation = 0)
    {
        var dry = MixLayers(recipe, variation);
        if (!recipe.IsStereo)
            for (var i = 0; i < dry.Length; i++) dry.Left[i] = dry.Right[i] = (dry.Left[i] + dry.Right[i]) / 2;
        // Use a lower maximum for quiet effects. A short click is quiet on average, but could still have very high peaks.
        var ceiling = MaxSample * Decibel.ToGain(Math.Min(0, recipe.LoudnessOffset));
        for (var round = 0; round < 3; round++)
        {
            dry.Scale(Decibel.ToGain(EffectLoudness + recipe.LoudnessOffset - Loudness.OfEffect(dry)));
            Limiter.Compress(dry, ceiling);
        }
        return Trim(dry);
    }

    /// <summary>Returns a background sound that can loop.</summary>
    public static Wave MakeLoop(Recipe recipe)
    {
        var loop = MixLayers(recipe, 0).Loop(Wave.Samples(recipe.LoopLength), Wave.Samples(LeadTime));
        loop.Scale(Decibel.ToGain(EffectLoudness + recipe.LoudnessOffset - Loudness.OfMusic(loop)));
        Limiter.Compress(loop, MaxSample);
        return loop;
    }

    /// <summary>Returns the mix of all layers of a recipe, with reverb.</summary>
    static Wave MixLayers(Recipe recipe, int variation)
    {
        var length = recipe.Layers.Max(layer => layer.At + layer.For + layer.Times * layer.Every + layer.Again * layer.After) + 3;
        var dry = new Wave(Wave.Samples(length));
        // Each layer has its own random numbers. The same noise in two layers would sound like an echo in a metal pipe.
        foreach (var (i, layer) in recipe.Layers.Index())
            Add(variation == 0 ? layer : layer with { Stray = Math.Max(layer.Stray, VariationStray) }, dry, new RepeatableRandom($"{recipe.Name} {i} {variation}"));

        var answers = new List<Wave>();
        foreach (var (space, percent) in ((Reverb, double)[])[(Reverb.Room, recipe.Room), (Reverb.Hall, recipe.Hall)])
        {
            if (percent == 0) continue;
            var answer = new Wave(dry.Length);
            answer.Add(dry, percent / 100);
            space.Apply(answer);
            answers.Add(answer);
        }
        foreach (var answer in answers) dry.Add(answer, 1);
        Biquad.LowCut(dry, 50);
        Biquad.HighCut(dry, 14000);
        return dry;
    }

    static void Add(Layer layer, Wave into, RepeatableRandom random)
    {
        for (var round = 0; round <= layer.Again; round++)
            AddRound(layer, into, LeadTime + layer.At + layer.After * (round + (round == 0 ? 0 : RepeatTimingError * random.Uniform())), random);
    }

    static void AddRound(Layer layer, Wave into, double from, RepeatableRandom random)
    {
        for (var i = 0; i < layer.Times; i++)
        {
            var start = from + layer.Every * (i + (i == 0 ? 0 : layer.Stray * random.Uniform()));
            var shift = Math.Pow(2, layer.Stray * random.Uniform() / 2);
            var level = Decibel.ToGain(layer.Level + layer.Stray * 6 * random.Uniform());
            // <c>Uniform</c> returns a number from -1 to 1. Its cube root is mostly near -1 or 1, so most repeats are far to the left or right and surround the
            // player.
            var pan = layer.Spread == 0 ? 0 : layer.Spread / 100 * Math.Cbrt(random.Uniform());
            if (layer.Kind == "play") Play(layer, into, start, shift, level, pan, random);
            else into.Add(CreateSound(layer, shift, random), start, level, pan);
        }
    }

    static float[] CreateSound(Layer layer, double shift, RepeatableRandom random) => layer.Kind switch
    {
        "noise" => CreateNoise(layer, shift, random),
        "tone" => CreateTone(layer, shift, random),
        "sing" => new Voice(layer with { For = layer.For * Math.Pow(2, layer.Stray * random.Uniform()) }, shift, random).Sing(),
        _ => throw new FormatException($"Unknown kind of layer \"{layer.Kind}\"."),
    };

    /// <summary>Plays the notes of a line such as "play chime D5 A5" one after the other.</summary>
    static void Play(Layer layer, Wave into, double start, double shift, double level, double pan, RepeatableRandom random)
    {
        var notes = layer.What[1..].Select((name, i) => new Note(start + i * layer.Every, layer.For)
        {
            Pitch = Pitch(name) + 12 * Math.Log2(shift),
            Force = layer.Force,
            IsJoined = i > 0 && layer.For >= layer.Every,
        }).ToList();
        var played = new Wave(into.Length);
        Orchestra.Find(layer.What[0]).Play(notes, played, pan, random);
        FadeOut(played, notes[^1].End);
        into.Add(played, level);
    }

    /// <summary>Fades out an instrument that would ring for too long.</summary>
    static void FadeOut(Wave wave, double from)
    {
        const double seconds = 0.4;
        for (var i = Wave.Samples(from); i < wave.Length; i++)
        {
            var left = Math.Max(0, 1 - ((double)i / Wave.Rate - from) / seconds);
            wave.Left[i] *= (float)(left * left);
            wave.Right[i] *= (float)(left * left);
        }
    }

    static int Pitch(string name)
        => "C D EF G A B".IndexOf(name[0]) + (name[1] == 'b' ? -1 : name[1] == '#' ? 1 : 0) + 12 * (name[^1] - '0' + 1);

    static float[] CreateNoise(Layer layer, double shift, RepeatableRandom random)
    {
        var sound = new float[Wave.Samples(layer.For)];
        var centre = new Curve(layer.What[0]);
        var (first, second) = (new Filter(), new Filter());
        var (flicker, goal, gain) = (1.0, 1.0, 0.0);
        var q = 1 / layer.Wide;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Wave.Rate;
            if (i % 32 == 0)
            {
                var hz = centre.At(time / layer.For);
                first.Tune(hz * shift, q);
                second.Tune(hz * shift, q);
                gain = 1 / Math.Sqrt(hz * layer.Wide / 4000);
                if (layer.Flicker > 0 && (random.Uniform() + 1) / 2 < layer.Flicker * 32 / Wave.Rate) goal = 0.25 + 1.6 * Math.Pow((random.Uniform() + 1) / 2, 2);
            }
            flicker += (goal - flicker) * 0.01;
            first.Step(random.Uniform());
            second.Step(first.Band);
            sound[i] = (float)(second.Band * layer.VolumeAt(time) * flicker * gain);
        }
        return sound;
    }

    static float[] CreateTone(Layer layer, double shift, RepeatableRandom random)
    {
        const int step = 32;
        var sound = new float[(Wave.Samples(layer.For) + step - 1) / step * step];
        var pitch = new Curve(layer.What[0]);
        var tone = new Tone((int)layer.Rich);
        var levels = new double[(int)layer.Rich];
        for (var at = 0; at < sound.Length; at += step)
        {
            var (time, next) = ((double)at / Wave.Rate, (double)(at + step) / Wave.Rate);
            var (from, to) = (pitch.At(time / layer.For) * shift, pitch.At(next / layer.For) * shift);
            var flicker = layer.Flicker > 0 ? 0.7 + 0.3 * Math.Sin(2 * Math.PI * layer.Flicker * time) : 1;
            for (var k = 1; k <= levels.Length; k++)
                levels[k - 1] = k * to < 14000 ? 0.4 * flicker * layer.VolumeAt(next) / Math.Pow(k, 1.3) : 0;
            tone.Add(sound.AsSpan(at, step), from, to, levels);
        }
        return sound;
    }

    /// <summary>Cuts off the silence at the start and the end.</summary>
    static Wave Trim(Wave wave)
    {
        const float silence = 0.0006f;
        var (start, end) = (0, wave.Length - 1);
        while (start < end && IsSilent(start)) start++;
        while (end > start && IsSilent(end)) end--;
        var trimmed = wave.Cut(Math.Max(0, start - 20), Math.Min(wave.Length, end + 20));
        var fade = Math.Min(Wave.Samples(0.045), trimmed.Length / 4);
        for (var i = 0; i < trimmed.Length; i++)
        {
            var gain = Math.Min(1, Math.Min(i / 20f, (trimmed.Length - 1 - i) / (float)fade));
            trimmed.Left[i] *= gain;
            trimmed.Right[i] *= gain;
        }
        return trimmed;

        bool IsSilent(int i) => Math.Abs(wave.Left[i]) + Math.Abs(wave.Right[i]) < 2 * silence;
    }
}
