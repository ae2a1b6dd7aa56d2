namespace Baker.Sounds;

/// <summary>A bowed fiddle of two strings: a full row of overtones through a small body that sings like a voice.</summary>
sealed class Fiddle : Sung
{
    static readonly (double Hz, double Width, double Level)[] body =
        [(420, 0.45, 2), (850, 0.4, 7), (1450, 0.35, 7), (2450, 0.4, 9)];

    public required double Bow;

    protected override void Colour(double hz, double force, Span<double> levels)
    {
        levels.Clear();
        for (var k = 1; k <= Overtones && k * hz < 10000; k++)
        {
            var decibel = -20 * Math.Log10(k) * (1.25 - 0.35 * force);
            foreach (var (peak, width, level) in body)
            {
                var away = Math.Log2(k * hz / peak) / width;
                decibel += level / (1 + away * away);
            }
            var over = k * hz / 4600;
            levels[k - 1] = 0.16 * Decibel.ToGain(decibel) / (1 + over * over * over);
        }
    }

    protected override void Rub(Span<float> sound, ref Filter filter, double hz, double level, double fresh, Chance chance)
    {
        filter.Tune(2600, 0.5);
        var loud = Bow * level * (1 + 3 * fresh);
        foreach (ref var sample in sound)
        {
            filter.Step(chance.Even());
            sample += (float)(filter.Band * loud);
        }
    }
}
