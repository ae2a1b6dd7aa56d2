/*
 * Turns decibels into factors for samples.
 */
namespace Baker.Sounds;

static class Decibel
{
    /// <summary>
    /// Amplitude, not power: 0 gives 1, -20 gives 0.1.
    /// </summary>
    public static double ToGain(double decibel) => Math.Pow(10, decibel / 20);
}
