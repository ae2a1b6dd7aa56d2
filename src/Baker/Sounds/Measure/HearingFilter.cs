using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>A filter that changes a sound as human hearing does: frequencies above 2 kHz become louder, those below 40 Hz almost silent.</summary>
sealed class HearingFilter
{
    readonly Biquad head = Head(), low = Low();
    Vector128<double> headFirst, headSecond, lowFirst, lowSecond;

    /// <summary>Returns the sum of the squares of the filtered samples of both channels. Each call continues where the last one ended.</summary>
    public double SumOfSquares(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var ((h0, h1, h2, g1, g2), (l0, l1, l2, k1, k2)) = (head, low);
        var (first, second, third, fourth) = (headFirst, headSecond, lowFirst, lowSecond);
        var sum = Vector128<double>.Zero;
        for (var i = 0; i < left.Length; i++)
        {
            var x = Vector128.Create(left[i], (double)right[i]);
            var y = x * h0 + first;
            first = x * h1 - y * g1 + second;
            second = x * h2 - y * g2;
            var z = y * l0 + third;
            third = y * l1 - z * k1 + fourth;
            fourth = y * l2 - z * k2;
            sum += z * z;
        }
        (headFirst, headSecond, lowFirst, lowSecond) = (first, second, third, fourth);
        return Vector128.Sum(sum);
    }

    static Biquad Head()
    {
        var k = Math.Tan(Math.PI * 1681.974 / Wave.Rate);
        var (high, band, q) = (1.58486, 1.25872, 0.70718);
        var norm = 1 + k / q + k * k;
        return new Biquad((high + band * k / q + k * k) / norm, 2 * (k * k - high) / norm, (high - band * k / q + k * k) / norm,
            2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm);
    }

    static Biquad Low()
    {
        var k = Math.Tan(Math.PI * 38.1355 / Wave.Rate);
        var norm = 1 + k / 0.50033 + k * k;
        return new Biquad(1, -2, 1, 2 * (k * k - 1) / norm, (1 - k / 0.50033 + k * k) / norm);
    }
}
