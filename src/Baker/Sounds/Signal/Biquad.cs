using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>A filter with constant coefficients, for whole recordings. Such a filter is called a biquad.</summary>
readonly record struct Biquad(double B0, double B1, double B2, double A1, double A2)
{
    public static void LowCut(Wave wave, double hz) => Mix(hz, 0.71, 0, 0, 1).Run(wave.Left, wave.Right);
    public static void HighCut(Wave wave, double hz) => Mix(hz, 0.71, 1, 0, 0).Run(wave.Left, wave.Right);

    /// <summary>Raises all frequencies above <paramref name="hz"/>.</summary>
    public static void Brighten(Wave wave, double hz, double decibel)
        => Mix(hz, 0.71, 1, Decibel.ToGain(decibel / 2), Decibel.ToGain(decibel)).Run(wave.Left, wave.Right);

    /// <summary>
    /// Makes some frequencies louder and others quieter, as the wooden body of an instrument does. These frequencies differ slightly between left and right,
    /// which makes the sound wider.
    /// All filters process one sample before the next sample, because the processor can then run the filters in parallel.
    /// </summary>
    public static void Raise(Wave wave, (double Hz, double Q, double Level)[] peaks)
    {
        if (peaks.Length == 0) return;
        const double apart = 1.035;
        var filters = Array.ConvertAll(peaks, static peak =>
        {
            var gain = Decibel.ToGain(peak.Level);
            var (left, right) = (Mix(peak.Hz / apart, peak.Q, 1, gain, 1), Mix(peak.Hz * apart, peak.Q, 1, gain, 1));
            return (B0: Vector128.Create(left.B0, right.B0), B2: Vector128.Create(left.B2, right.B2), A1: Vector128.Create(left.A1, right.A1), A2: Vector128.Create(left.A2, right.A2));
        });
        var memory = new (Vector128<double> First, Vector128<double> Second)[filters.Length];
        for (var i = 0; i < wave.Length; i++)
        {
            var x = Vector128.Create(wave.Left[i], (double)wave.Right[i]);
            for (var k = 0; k < filters.Length; k++)
            {
                ref readonly var filter = ref filters[k];
                ref var last = ref memory[k];
                var y = x * filter.B0 + last.First;
                last.First = (x - y) * filter.A1 + last.Second;
                last.Second = x * filter.B2 - y * filter.A2;
                x = y;
            }
            (wave.Left[i], wave.Right[i]) = ((float)x[0], (float)x[1]);
        }
    }

    /// <summary>Returns a filter with three gains: for the frequencies below, around and above <paramref name="hz"/>.</summary>
    static Biquad Mix(double hz, double q, double low, double band, double high)
    {
        var g = Math.Tan(Math.PI * hz / Wave.Rate);
        var norm = 1 / (1 + g / q + g * g);
        low *= g * g * norm;
        band *= g / q * norm;
        high *= norm;
        return new Biquad(low + band + high, 2 * (low - high), low - band + high, 2 * (g * g - 1) * norm, (1 - g / q + g * g) * norm);
    }

    /// <summary>
    /// Filters both channels at the same time. The samples of one channel can't be calculated in parallel, because each depends on the one before it.
    /// </summary>
    void Run(float[] left, float[] right)
    {
        var (b0, b1, b2, a1, a2) = this;
        var (first, second) = (Vector128<double>.Zero, Vector128<double>.Zero);
        for (var i = 0; i < left.Length; i++)
        {
            var x = Vector128.Create(left[i], (double)right[i]);
            var y = x * b0 + first;
            first = x * b1 - y * a1 + second;
            second = x * b2 - y * a2;
            (left[i], right[i]) = ((float)y[0], (float)y[1]);
        }
    }
}
