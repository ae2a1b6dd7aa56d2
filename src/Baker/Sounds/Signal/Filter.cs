namespace Baker.Sounds;

/// <summary>
/// A filter whose frequency can change at every sample. It divides a sound into the parts below, around and above that frequency: <c>Low</c>, <c>Band</c> and
/// <c>High</c>.
/// </summary>
struct Filter
{
    double g, k, norm, first, second;

    public double Low, Band, High;

    public void Tune(double hz, double q)
    {
        g = Math.Tan(Math.PI * Math.Clamp(hz / Wave.Rate, 0.0003, 0.45));
        k = 1 / q;
        norm = 1 / (1 + g * (g + k));
    }

    public void Step(double input)
    {
        High = (input - (g + k) * first - second) * norm;
        Band = g * High + first;
        Low = g * Band + second;
        first = g * High + Band;
        second = g * Band + Low;
        Band *= k;
    }
}
