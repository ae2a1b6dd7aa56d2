namespace Baker.Sounds;

/// <summary>A fixed two-pole filter, for whole pieces at once.</summary>
readonly record struct Biquad(double B0, double B1, double B2, double A1, double A2)
{
    public static void LowCut(Wave wave, double hz) => Both(wave, Mix(hz, 0.71, 0, 0, 1));
    public static void HighCut(Wave wave, double hz) => Both(wave, Mix(hz, 0.71, 1, 0, 0));

    /// <summary>Raises the sound around a frequency, as a wooden body does.</summary>
    public static void Raise(Wave wave, double hz, double q, double decibel)
        => Both(wave, Mix(hz, q, 1, Decibel.ToGain(decibel), 1));

    /// <summary>Passes so much of what lies below, at and above a frequency.</summary>
    static Biquad Mix(double hz, double q, double low, double band, double high)
    {
        var g = Math.Tan(Math.PI * hz / Wave.Rate);
        var norm = 1 / (1 + g / q + g * g);
        low *= g * g * norm;
        band *= g / q * norm;
        high *= norm;
        return new Biquad(low + band + high, 2 * (low - high), low - band + high, 2 * (g * g - 1) * norm, (1 - g / q + g * g) * norm);
    }

    static void Both(Wave wave, Biquad filter)
    {
        filter.Run(wave.Left);
        filter.Run(wave.Right);
    }

    void Run(float[] samples)
    {
        var (b0, b1, b2, a1, a2) = this;
        double first = 0, second = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            double x = samples[i];
            var y = b0 * x + first;
            first = b1 * x - a1 * y + second;
            second = b2 * x - a2 * y;
            samples[i] = (float)y;
        }
    }
}
