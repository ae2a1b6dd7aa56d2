namespace Baker.Sounds;

/// <summary>One of the tones at which a mouth rings, or with <see cref="Swallow"/> one that it swallows. Below it all passes as it is.</summary>
struct Resonance
{
    double gain, one, two, last, before;

    public void Tune(double hz, double width)
    {
        two = -Math.Exp(-2 * Math.PI * width / Wave.Rate);
        one = 2 * Math.Exp(-Math.PI * width / Wave.Rate) * Math.Cos(2 * Math.PI * hz / Wave.Rate);
        gain = 1 - one - two;
    }

    public double Ring(double input)
    {
        var now = gain * input + one * last + two * before;
        (before, last) = (last, now);
        return now;
    }

    public double Swallow(double input)
    {
        var now = (input - one * last - two * before) / gain;
        (before, last) = (last, input);
        return now;
    }
}
