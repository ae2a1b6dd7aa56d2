namespace Baker.Sounds;

/// <summary>
/// A wordless voice, made the way a body makes one: folds that open and close, each time a little differently,
/// air that hisses through while they are open, and a throat, a mouth and a nose that ring as the letters shape them.
/// </summary>
sealed class Voice(Layer layer, double shift, Chance chance)
{
    const int Step = 16;

    /// <summary>Seconds that folds and tongue need for most of their way, and the tongue from one vowel to the next.</summary>
    const double Folds = 0.004, Tongue = 0.01, Glide = 0.03;

    const double NoseHz = 290;

    static readonly double[] widths = [100, 130, 190];

    readonly Curve pitch = new(layer.What[1]);

    /// <summary>Above 1 she is late on the way through her tones: nobody says anything twice in the same tune.</summary>
    readonly double lean = Math.Pow(2, 3 * layer.Stray * chance.Even());

    readonly Resonance[] mouth = new Resonance[13];
    Resonance nose, closedMouth;
    Filter teeth = new();

    /// <summary>Seconds before its end in which a call is let go: folds part, the tone sinks and the jaw comes back. What a stop ends is not.</summary>
    readonly double letGo = layer.What[0][^1] == '\'' ? 0.001 : Math.Min(0.18, 0.45 * layer.For);

    double turn, hz, strength = 1, drift, tremble, sway, muffled, veiled, body, dim, rest;
    bool odd;

    public float[] Sing()
    {
        var letters = Spell();
        var sound = new float[Wave.Samples(layer.For) / Step * Step];
        // Nobody begins with her mouth wide open.
        var on = letters[0].Letter with { First = letters[0].Letter.First * 0.7 };
        var (next, said) = (0, on);
        teeth.Tune(7000 / layer.Throat, 0.7);
        // A voice comes from a little below its tone, but after a breath or a stop, when the folds are tight, from above.
        var from = letters[0].Letter.Sound > 0 ? -0.08 : 0.07;
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = (double)at / Wave.Rate;
            while (next < letters.Length - 1 && time >= letters[next].Until) next++;
            var (tongue, folds) = (Part(letters[next].Glides ? Glide : Tongue), Part(Folds));
            // Twice, for whatever moves in a body also has to get going.
            on = on.Towards(letters[next].Letter, tongue, folds);
            said = said.Towards(on, tongue, folds);

            drift += (chance.Bell() - drift) * 0.004;
            tremble += (chance.Bell() - tremble) * 0.05;
            sway += (chance.Bell() - sway) * 0.003;
            rest = Math.Clamp(1 - (layer.For - time) / letGo, 0, 1);
            rest *= rest;
            // Nobody quite holds a tone.
            hz = pitch.At(Math.Pow(time / layer.For, lean)) * layer.Pitch * shift * (1 + 0.22 * drift + 0.014 * tremble + from * Math.Exp(-time / 0.05) - 0.1 * rest);
            Say(said, Loud(time), sound.AsSpan(at, Step));
        }
        return sound;

        static double Part(double seconds) => 1 - Math.Exp(-Step / (seconds * Wave.Rate));
    }

    /// <summary>Who speaks is there quickly, stays, and stops.</summary>
    double Loud(double time)
    {
        var (coming, going) = (Math.Min(1, time / layer.Rise), Math.Clamp((layer.For - time) / Math.Min(layer.Fall, layer.For), 0, 1));
        return coming * (2 - coming) * going * going * (3 - 2 * going) * (1 - 0.25 * time / layer.For);
    }

    void Say(Letter letter, double loud, Span<float> sound)
    {
        var effort = layer.Force * (0.55 + 0.45 * loud) * (1 - 0.3 * rest);
        var open = 0.8 - 0.3 * effort;
        var voiced = letter.Sound * loud * (1 - 0.7 * layer.Breath);
        // The breath goes on for a moment when the tone is over.
        var air = Math.Pow(loud, 1 - 0.4 * rest) * (letter.Air + layer.Breath * 0.6 * letter.Sound * (1 + rest));
        // The harder the folds meet, the brighter they sound.
        var dull = 1 - Math.Exp(-2 * Math.PI * (1400 + 8000 * effort * effort) / Wave.Rate);
        // Far up, folds no longer move as one: what is heard there is air.
        var veil = 1 - Math.Exp(-2 * Math.PI * (2800 + 2200 * effort) / Wave.Rate);
        Shape(letter, open, loud);
        foreach (ref var sample in sound)
        {
            turn += hz / Wave.Rate;
            if (turn >= 1) Turn(loud);
            muffled += (Fold(open) * voiced * strength - muffled) * dull;
            veiled += (muffled - veiled) * veil;
            body += (veiled - body) * 0.2;
            // Air hisses most while the folds stand open.
            var wind = chance.Even();
            var now = veiled + (veiled - body) * effort + wind * air * (turn < open ? 0.25 + 0.75 * Math.Sin(Math.PI * turn / open) : 0.25);
            now = closedMouth.Swallow(nose.Ring(now));
            foreach (ref var resonance in mouth.AsSpan()) now = resonance.Ring(now);
            // Above all ringing there is only air, in step with what is bright below it.
            dim += (now - dim) * 0.25;
            teeth.Step(wind * (letter.Hiss * loud + 0.34 * Math.Abs(now - dim)));
            sample = (float)(now + teeth.Band);
        }
    }

    /// <summary>No two turns of the folds are alike. A rough voice does every other one by halves, most of all when it grows soft.</summary>
    void Turn(double loud)
    {
        turn -= 1;
        turn += 0.0045 * chance.Bell();
        odd = !odd;
        strength = 1 + 0.03 * chance.Bell() - (odd ? layer.Rough * (1.3 - loud) : 0);
    }

    /// <summary>The change of the flow through the folds: it swells, is cut off at once, and rests. The cut is rounded, or it would ring falsely.</summary>
    double Fold(double open)
    {
        var x = turn / open;
        var flow = x is >= 0 and < 1 ? 2 * x - 3 * x * x : 0;
        var off = (turn - open) * Wave.Rate / hz;
        if (off is > -1 and < 0) flow += (off + 1) * (off + 1) / 2;
        else if (off is >= 0 and < 1) flow -= (1 - off) * (1 - off) / 2;
        return flow;
    }

    void Shape(Letter letter, double open, double loud)
    {
        // Who grows loud opens her mouth, and open folds swallow some of the lowest ringing.
        mouth[0].Tune(letter.First * layer.Mouth * (0.82 + 0.18 * loud) * (1 - 0.12 * rest + sway) / layer.Throat, widths[0] * (turn < open ? 1.6 : 1));
        mouth[1].Tune((letter.Second + (1500 - letter.Second) * 0.2 * rest) * (1 - 0.7 * sway) / layer.Throat, widths[1]);
        mouth[2].Tune(letter.Third / layer.Throat, widths[2]);
        for (var i = 3; i < mouth.Length; i++)
        {
            // Above, a mouth rings much the same whatever it says, but no two mouths do.
            var own = 4150 + 1080 * (i - 3) + 230 * Math.Sin(i * 2.3 + layer.Throat * 31);
            mouth[i].Tune(own / layer.Throat, own / 15);
        }
        var through = Math.Min(1, letter.Nose + layer.Nose);
        nose.Tune(NoseHz, 90);
        closedMouth.Tune(NoseHz + (letter.Swallowed / layer.Throat - NoseHz) * through, 90 + 60 * through);
    }

    /// <summary>When each letter ends. Consonants are short, unless a word rings out with them; vowels share the rest.</summary>
    (Letter Letter, double Until, bool Glides)[] Spell()
    {
        var letters = layer.What[0].Select(Letter.Of).ToArray();
        var lasting = letters.Select((letter, i) => i == letters.Length - 1 && letter.Sound + letter.Air > 0 ? 0 : letter.Lasts).ToArray();
        var hurry = Math.Min(1, 0.5 * layer.For / Math.Max(lasting.Sum(), 0.001));
        var share = (layer.For - lasting.Sum() * hurry) / lasting.Count(seconds => seconds == 0);
        var until = 0.0;
        return [.. letters.Select((letter, i) => (
            letter.Beside(letters[i == 0 ? Math.Min(1, letters.Length - 1) : i - 1]),
            until += lasting[i] == 0 ? share : lasting[i] * hurry,
            i > 0 && letter.Lasts == 0 && letters[i - 1].Lasts == 0))];
    }
}
