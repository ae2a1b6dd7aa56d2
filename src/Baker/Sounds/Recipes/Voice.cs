namespace Baker.Sounds;

/// <summary>
/// A voice without words. It simulates the vocal cords, the breath, and the resonances of throat, mouth and nose, which change with each letter.
/// </summary>
sealed class Voice(Layer layer, double shift, RepeatableRandom random)
{
    const int Step = 16;

    /// <summary>Time in which the vocal cords start or stop to sound between two letters, in seconds.</summary>
    const double VocalCordTime = 0.004;

    /// <summary>Time in which the mouth changes from one letter to the next, in seconds.</summary>
    const double TongueTime = 0.01;

    /// <summary>Time in which the mouth changes from one vowel to another, in seconds.</summary>
    const double VowelGlideTime = 0.03;

    /// <summary>Frequency that the nose amplifies, in Hz.</summary>
    const double NoseHz = 290;

    static readonly double[] widths = [100, 130, 190];

    readonly Curve pitch = new(layer.What[1]);

    /// <summary>
    /// Exponent for the time at which the pitch changes. Above 1, changes come later than written; below 1, earlier. It differs between the variations of a
    /// sound.
    /// </summary>
    readonly double melodyShift = Math.Pow(2, 3 * layer.Stray * random.Uniform());

    readonly Resonance[] mouth = new Resonance[13];
    Resonance nose, closedMouth;
    Filter teeth = new();

    /// <summary>
    /// Time before the end in which the voice relaxes, in seconds: it gets lower and breathier. If a word ends with an apostrophe ('), the voice breaks off
    /// suddenly instead.
    /// </summary>
    readonly double relaxTime = layer.What[0][^1] == '\'' ? 0.001 : Math.Min(0.18, 0.45 * layer.For);

    double cycle, hz, strength = 1, drift, tremble, sway, muffled, veiled, body, dim, rest;
    bool odd;

    public float[] Sing()
    {
        var letters = TimeLetters();
        var sound = new float[Wave.Samples(layer.For) / Step * Step];
        // The mouth is not fully open at the start.
        var on = letters[0].Letter with { First = letters[0].Letter.First * 0.7 };
        var (next, said) = (0, on);
        teeth.Tune(7000 / layer.Throat, 0.7);
        // Difference from the written pitch at the start, as a fraction. A voice starts a little too low. If the first letter has no voice, such as "h" or "k",
        // it starts a little too high.
        var from = letters[0].Letter.Voicing > 0 ? -0.08 : 0.07;
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = (double)at / Wave.Rate;
            while (next < letters.Length - 1 && time >= letters[next].Until) next++;
            var (tongue, folds) = (Part(letters[next].Glides ? VowelGlideTime : TongueTime), Part(VocalCordTime));
            // Change the sound toward the next letter in two steps, so that the change begins slowly.
            on = on.Towards(letters[next].Letter, tongue, folds);
            said = said.Towards(on, tongue, folds);

            drift += (random.Normal() - drift) * 0.004;
            tremble += (random.Normal() - tremble) * 0.05;
            sway += (random.Normal() - sway) * 0.003;
            rest = Math.Clamp(1 - (layer.For - time) / relaxTime, 0, 1);
            rest *= rest;
            // The pitch is never quite constant.
            hz = pitch.At(Math.Pow(time / layer.For, melodyShift)) * layer.Pitch * shift * (1 + 0.22 * drift + 0.014 * tremble + from * Math.Exp(-time / 0.05) - 0.1 * rest);
            AddSegment(said, VolumeAt(time), sound.AsSpan(at, Step));
        }
        return sound;

        static double Part(double seconds) => 1 - Math.Exp(-Step / (seconds * Wave.Rate));
    }

    /// <summary>Returns the volume at a moment, from 0 to 1. It rises quickly, stays high, and falls at the end.</summary>
    /// <param name="time">Time since the start, in seconds.</param>
    double VolumeAt(double time)
    {
        var (fadeIn, fadeOut) = (Math.Min(1, time / layer.Rise), Math.Clamp((layer.For - time) / Math.Min(layer.Fall, layer.For), 0, 1));
        return fadeIn * (2 - fadeIn) * fadeOut * fadeOut * (3 - 2 * fadeOut) * (1 - 0.25 * time / layer.For);
    }

    void AddSegment(Letter letter, double volume, Span<float> sound)
    {
        var effort = layer.Force * (0.55 + 0.45 * volume) * (1 - 0.3 * rest);
        var open = 0.8 - 0.3 * effort;
        var voiced = letter.Voicing * volume * (1 - 0.7 * layer.Breath);
        // At the end, the voice fades before the breath does.
        var air = Math.Pow(volume, 1 - 0.4 * rest) * (letter.Breath + layer.Breath * 0.6 * letter.Voicing * (1 + rest));
        // Filter for high frequencies. A stronger voice keeps more of them.
        var dull = 1 - Math.Exp(-2 * Math.PI * (1400 + 8000 * effort * effort) / Wave.Rate);
        // Remove the highest frequencies from the sound of the vocal cords. In a real voice, they come from the breath, which is added below.
        var veil = 1 - Math.Exp(-2 * Math.PI * (2800 + 2200 * effort) / Wave.Rate);
        TuneResonances(letter, open, volume);
        foreach (ref var sample in sound)
        {
            cycle += hz / Wave.Rate;
            if (cycle >= 1) StartCycle(volume);
            muffled += (AirFlowChange(open) * voiced * strength - muffled) * dull;
            veiled += (muffled - veiled) * veil;
            body += (veiled - body) * 0.2;
            // Add the noise of the breath. It is louder while the vocal cords are open.
            var wind = random.Uniform();
            var now = veiled + (veiled - body) * effort + wind * air * (cycle < open ? 0.25 + 0.75 * Math.Sin(Math.PI * cycle / open) : 0.25);
            now = closedMouth.Remove(nose.Amplify(now));
            foreach (ref var resonance in mouth.AsSpan()) now = resonance.Amplify(now);
            // Add breath at the highest frequencies. It follows the volume of the high frequencies in the voice.
            dim += (now - dim) * 0.25;
            teeth.Step(wind * (letter.Hiss * volume + 0.34 * Math.Abs(now - dim)));
            sample = (float)(now + teeth.Band);
        }
    }

    /// <summary>Starts the next cycle of the vocal cords. Each cycle differs slightly. In a rough voice, every second one is weaker.</summary>
    void StartCycle(double volume)
    {
        cycle -= 1;
        cycle += 0.0045 * random.Normal();
        odd = !odd;
        strength = 1 + 0.03 * random.Normal() - (odd ? layer.Rough * (1.3 - volume) : 0);
    }

    /// <summary>
    /// Returns the change of the air flow through the vocal cords. The flow rises, stops suddenly, and pauses. The stop is rounded a little: a completely
    /// sudden one would add false tones.
    /// </summary>
    double AirFlowChange(double open)
    {
        var x = cycle / open;
        var flow = x is >= 0 and < 1 ? 2 * x - 3 * x * x : 0;
        var off = (cycle - open) * Wave.Rate / hz;
        if (off is > -1 and < 0) flow += (off + 1) * (off + 1) / 2;
        else if (off is >= 0 and < 1) flow -= (1 - off) * (1 - off) / 2;
        return flow;
    }

    void TuneResonances(Letter letter, double open, double volume)
    {
        // A loud voice opens the mouth wider, which raises the lowest resonance. While the vocal cords are open, this resonance is weaker.
        mouth[0].Tune(letter.First * layer.Mouth * (0.82 + 0.18 * volume) * (1 - 0.12 * rest + sway) / layer.Throat, widths[0] * (cycle < open ? 1.6 : 1));
        mouth[1].Tune((letter.Second + (1500 - letter.Second) * 0.2 * rest) * (1 - 0.7 * sway) / layer.Throat, widths[1]);
        mouth[2].Tune(letter.Third / layer.Throat, widths[2]);
        for (var i = 3; i < mouth.Length; i++)
        {
            // Higher resonances don't depend on the letter, but differ between voices.
            var frequency = 4150 + 1080 * (i - 3) + 230 * Math.Sin(i * 2.3 + layer.Throat * 31);
            mouth[i].Tune(frequency / layer.Throat, frequency / 15);
        }
        var through = Math.Min(1, letter.Nose + layer.Nose);
        nose.Tune(NoseHz, 90);
        closedMouth.Tune(NoseHz + (letter.RemovedFrequency / layer.Throat - NoseHz) * through, 90 + 60 * through);
    }

    /// <summary>
    /// Returns each letter with the time at which it ends, in seconds. Consonants are short, except at the end of a word. Vowels share the remaining time.
    /// </summary>
    (Letter Letter, double Until, bool Glides)[] TimeLetters()
    {
        var letters = layer.What[0].Select(Letter.Of).ToArray();
        var lasting = letters.Select((letter, i) => i == letters.Length - 1 && letter.Voicing + letter.Breath > 0 ? 0 : letter.Length).ToArray();
        var hurry = Math.Min(1, 0.5 * layer.For / Math.Max(lasting.Sum(), 0.001));
        var share = (layer.For - lasting.Sum() * hurry) / lasting.Count(seconds => seconds == 0);
        var until = 0.0;
        return [.. letters.Select((letter, i) => (
            letter.ShapedBy(letters[i == 0 ? Math.Min(1, letters.Length - 1) : i - 1]),
            until += lasting[i] == 0 ? share : lasting[i] * hurry,
            i > 0 && letter.Length == 0 && letters[i - 1].Length == 0))];
    }
}
