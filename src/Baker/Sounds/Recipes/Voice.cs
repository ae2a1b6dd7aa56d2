namespace Baker.Sounds;

/// <summary>A wordless voice: a buzzing throat behind a mouth that moves from letter to letter.</summary>
static class Voice
{
    const int Step = 64, Overtones = 30;

    static readonly double[] Width = [80, 110, 160, 260, 340];

    /// <summary>Frequencies at which the mouth resounds.</summary>
    static double[] Mouth(char letter) => letter switch
    {
        'a' => [880, 1420, 2850, 3900, 4900],
        'e' => [580, 2150, 2950, 3950, 4900],
        'i' or 'y' => [340, 2550, 3250, 4000, 4900],
        'o' => [520, 920, 2800, 3850, 4900],
        'u' => [370, 850, 2750, 3800, 4900],
        'm' => [270, 1150, 2300, 3500, 4800],
        _ => throw new FormatException($"no letter {letter}"),
    };

    public static float[] Sing(Layer layer, double shift, Chance chance)
    {
        var letters = layer.What[0];
        var pitch = new Curve(layer.What[1]);
        var sound = new float[Wave.Samples(layer.For) / Step * Step];
        var tone = new Tone(Overtones);
        var breath = new Filter[4];
        Span<double> levels = stackalloc double[Overtones];

        var shake = 0.0;
        for (var at = 0; at < sound.Length; at += Step)
        {
            var time = (double)at / Wave.Rate;
            var way = time / layer.For;
            shake += (chance.Bell() - shake) * 0.06;
            var hz = pitch.At(way) * shift * (1 + 0.02 * shake);
            var loud = layer.Envelope(time);
            var (mouth, voiced, closed) = Shape(letters, way, layer.Throat);

            for (var k = 1; k <= Overtones; k++)
            {
                var source = Math.Pow(k, -1.6 + layer.Force * (0.6 + 0.4 * loud)) * (k * hz < 8500 ? 1 : 0);
                levels[k - 1] = 0.25 * source * loud * voiced * (1 + 0.2 * shake) * Pass(mouth, k * hz) * Math.Pow(1 - 0.35 * closed, Math.Min(k - 1, 3));
            }
            var stretch = sound.AsSpan(at, Step);
            tone.Add(stretch, hz, hz, levels);

            for (var i = 0; i < breath.Length; i++) breath[i].Tune(mouth[i], mouth[i] / Width[i] / 3);
            var air = loud * (layer.Breath * 0.6 + 0.3 * (1 - voiced)) * (1 - closed);
            foreach (ref var sample in stretch)
            {
                var noise = chance.Even();
                for (var i = 0; i < breath.Length; i++)
                {
                    breath[i].Step(noise);
                    sample += (float)(breath[i].Band * air * (i == 0 ? 0.5 : 0.8));
                }
            }
        }
        return sound;
    }

    /// <summary>Where the mouth is on its way through the letters; h is breath alone, m closes the lips.</summary>
    static (double[] Mouth, double Voiced, double Closed) Shape(string letters, double way, double throat)
    {
        var at = Math.Clamp(way, 0, 1) * (letters.Length - 1);
        var left = Math.Min((int)at, letters.Length - 1);
        var right = Math.Min(left + 1, letters.Length - 1);
        var part = Math.Clamp((at - left - 0.2) / 0.6, 0, 1);
        part = part * part * (3 - 2 * part);

        var (from, to) = (Mouth(Vowel(left)), Mouth(Vowel(right)));
        var mouth = from.Zip(to, (a, b) => a * Math.Pow(b / a, part) / throat).ToArray();
        return (mouth, Blend(letter => letter == 'h' ? 0 : 1), Blend(letter => letter == 'm' ? 1 : 0));

        double Blend(Func<char, double> value) => value(letters[left]) + (value(letters[right]) - value(letters[left])) * part;
        char Vowel(int i) => letters[i] != 'h' ? letters[i] : letters[i == 0 ? 1 : i - 1];
    }

    static double Pass(double[] mouth, double hz)
    {
        var gain = 1.0;
        for (var i = 0; i < mouth.Length; i++)
        {
            var (peak, off) = (mouth[i] * mouth[i], mouth[i] * mouth[i] - hz * hz);
            gain *= peak / Math.Sqrt(off * off + hz * hz * Width[i] * Width[i]);
        }
        var clear = Math.Clamp((hz - 1500) / 1200, 0, 1);
        return Math.Min(gain, 30) * (1 + 1.6 * clear);
    }
}
