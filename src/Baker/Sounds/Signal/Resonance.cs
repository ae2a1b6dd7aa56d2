namespace Baker.Sounds;

/// <summary>
/// A filter for one frequency, such as a resonance of the mouth. <see cref="Amplify"/> makes this frequency louder, <see cref="Remove"/> removes it.
/// Frequencies far below it don't change.
/// </summary>
struct Resonance
{
    double gain, one, two, last, before;

    public void Tune(double hz, double width)
    {
        two = -Math.Exp(-2 * Math.PI * width / Wave.Rate);
        one = 2 * Math.Exp(-Math.PI * width / Wave.Rate) * Math.Cos(2 * Math.PI * hz / Wave.Rate);
        gain = 1 - one - two;
    }

    public double Amplify(double input)
    {
        var now = gain * input + one * last + two * before;
        (before, last) = (last, now);
        return now;
    }

    public double Remove(double input)
    {
        var now = (input - one * last - two * before) / gain;
        (before, last) = (last, input);
        return now;
    }
}
