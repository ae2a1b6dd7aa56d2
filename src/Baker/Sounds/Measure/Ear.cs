/*
 * Runs one channel through two second-order filters in series, a high shelf and then a low cut,
 * and sums the squares of the result. Filter memory carries over between calls, so each channel
 * needs its own instance and its samples in order.
 */
namespace Baker.Sounds;

/// <summary>Weighs a channel as the ear does: more from 2 kHz upwards, little below 40 Hz.</summary>
sealed class Ear
{
    readonly Biquad head = Head(), low = Low();
    double headFirst, headSecond, lowFirst, lowSecond;

    /// <summary>Sum of the squares of the next samples.</summary>
    public double Power(ReadOnlySpan<float> samples)
    {
        var ((h0, h1, h2, g1, g2), (l0, l1, l2, k1, k2)) = (head, low);
        var (first, second, third, fourth) = (headFirst, headSecond, lowFirst, lowSecond);
        var sum = 0.0;
        foreach (double x in samples)
        {
            // The output uses the first stored value, which is then refilled from the second, so
            // the order of these lines matters.
            var y = h0 * x + first;
            first = h1 * x - g1 * y + second;
            second = h2 * x - g2 * y;
            var z = l0 * y + third;
            third = l1 * y - k1 * z + fourth;
            fourth = l2 * y - k2 * z;
            sum += z * z;
        }
        (headFirst, headSecond, lowFirst, lowSecond) = (first, second, third, fourth);
        return sum;
    }

    static Biquad Head()
    {
        var k = Math.Tan(Math.PI * 1681.974 / Wave.Rate);
        // Gain runs from 1 at 0 Hz to 1.58486, about 4 dB, at half the sample rate.
        var (high, band, q) = (1.58486, 1.25872, 0.70718);
        var norm = 1 + k / q + k * k;
        return new Biquad((high + band * k / q + k * k) / norm, 2 * (k * k - high) / norm, (high - band * k / q + k * k) / norm,
            2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm);
    }

    static Biquad Low()
    {
        var k = Math.Tan(Math.PI * 38.1355 / Wave.Rate);
        var norm = 1 + k / 0.50033 + k * k;
        // 1, -2 and 1 add up to 0, so a constant offset dies away.
        return new Biquad(1, -2, 1, 2 * (k * k - 1) / norm, (1 - k / 0.50033 + k * k) / norm);
    }
}
