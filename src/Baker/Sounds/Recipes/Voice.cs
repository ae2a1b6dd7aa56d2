namespace Baker.Sounds;

/// <summary>
/// A wordless voice, made the way a body makes one: folds that open and close, each time a little differently,
/// air that hisses through while they are open, and a throat and mouth that ring as the letters shape them.
/// </summary>
sealed class Voice(Layer layer, double shift, Chance chance)
{
    const int Step = 16;

    /// <summary>Above the third, the mouth rings much the same whatever it says.</summary>
    static readonly double[] upper = [.. Enumerable.Range(0, 11).Select(i => 4100 + 1130.0 * i)];

    static readonly double[] widths = [90, 110, 160, .. upper.Select(hz => hz / 18)];

    readonly string letters = layer.What[0];
    readonly Curve pitch = new(layer.What[1]);
    readonly Resonance[] mouth = new Resonance[widths.Length];

    double turn, hz, strength = 1, flutter, muffled, body, air;

    /// <summary>What a letter does: where the mouth rings, how much the folds sound, how much air escapes, and how far the lips are closed.</summary>
    readonly record struct Letter(double First, double Second, double Third, double Sound = 1, double Air = 0, double Closed = 0)
    {
        public static Letter Of(char name) => name switch
        {
            'a' => new(930, 1480, 2850),
            'e' => new(610, 2200, 2980),
            'i' => new(370, 2700, 3300),
            'y' => new(320, 2500, 3150, 0.7),
            'o' => new(560, 980, 2830),
            'u' => new(400, 900, 2750),
            'm' => new(280, 1250, 2400, 0.7, 0, 1),
            _ => throw new FormatException($"no letter {name}"),
        };

        public static Letter Between(Letter a, Letter b, double way) => new(
            a.First * Math.Pow(b.First / a.First, way), a.Second * Math.Pow(b.Second / a.Second, way), a.Third * Math.Pow(b.Third / a.Third, way),
            a.Sound + (b.Sound - a.Sound) * way, a.Air + (b.Air - a.Air) * way, a.Closed + (b.Closed - a.Closed) * way);
    }

    public float[] Sing()
    {
        var sound = new float[Wave.Samples(layer.For) / Step * Step];
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = (double)at / Wave.Rate;
            var way = time / layer.For;
            flutter += (chance.Bell() - flutter) * 0.004;
            // A voice comes from a little below its tone.
            hz = pitch.At(way) * layer.Pitch * shift * (1 + 0.035 * flutter - 0.09 * Math.Exp(-time / 0.035));
            Say(At(way), layer.Envelope(time), sound.AsSpan(at, Step));
        }
        return sound;
    }

    void Say(Letter letter, double loud, Span<float> sound)
    {
        var effort = layer.Force * (0.6 + 0.4 * loud);
        var open = 0.78 - 0.28 * effort;
        var voiced = letter.Sound * loud * (1 - 0.7 * layer.Breath);
        var hiss = loud * (letter.Air + layer.Breath * 0.6 * (1 - letter.Closed));
        // The harder the folds meet, the brighter they sound; closed lips let little of it out.
        var dull = 1 - Math.Exp(-2 * Math.PI * (900 + 8000 * effort * effort) * (1 - 0.8 * letter.Closed) / Wave.Rate);
        Shape(letter, open);
        foreach (ref var sample in sound)
        {
            turn += hz / Wave.Rate;
            if (turn >= 1) Turn();
            muffled += (Fold(open) * voiced * strength - muffled) * dull;
            // Air hisses most while the folds stand open.
            air += (chance.Even() - air) * 0.6;
            body += (muffled - body) * 0.2;
            var now = muffled + (muffled - body) * effort + air * hiss * (turn < open ? 0.35 + 0.65 * Math.Sin(Math.PI * turn / open) : 0.35);
            foreach (ref var resonance in mouth.AsSpan()) now = resonance.Step(now);
            sample = (float)now;
        }
    }

    /// <summary>No two turns of the folds are alike.</summary>
    void Turn()
    {
        turn -= 1;
        turn += 0.006 * chance.Bell();
        strength = 1 + 0.05 * chance.Bell();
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

    void Shape(Letter letter, double open)
    {
        // Open folds swallow some of the lowest ringing.
        var slack = turn < open ? 1.6 : 1;
        Span<double> peaks = [letter.First * layer.Mouth, letter.Second, letter.Third, .. upper];
        for (var i = 0; i < mouth.Length; i++)
            mouth[i].Tune(peaks[i] / layer.Throat, widths[i] * (i == 0 ? slack : 1) * (1 + letter.Closed));
    }

    /// <summary>Where the mouth is on its way through the letters. An h has the shape of what follows it.</summary>
    Letter At(double way)
    {
        var at = Math.Clamp(way, 0, 1) * (letters.Length - 1);
        var left = Math.Min((int)at, letters.Length - 1);
        var right = Math.Min(left + 1, letters.Length - 1);
        var part = Math.Clamp((at - left - 0.15) / 0.7, 0, 1);
        return Letter.Between(Shape(left), Shape(right), part * part * (3 - 2 * part));

        Letter Shape(int i) => letters[i] != 'h' ? Letter.Of(letters[i]) : Letter.Of(letters[i == 0 ? 1 : i - 1]) with { Sound = 0, Air = 0.5 };
    }

    /// <summary>One of the tones at which the mouth rings.</summary>
    struct Resonance
    {
        double gain, one, two, last, before;

        public void Tune(double hz, double width)
        {
            two = -Math.Exp(-2 * Math.PI * width / Wave.Rate);
            one = 2 * Math.Exp(-Math.PI * width / Wave.Rate) * Math.Cos(2 * Math.PI * hz / Wave.Rate);
            gain = 1 - one - two;
        }

        public double Step(double input)
        {
            var now = gain * input + one * last + two * before;
            (before, last) = (last, now);
            return now;
        }
    }
}
