namespace Baker.Sounds;

/// <summary>
/// Settings of a filter for a sound that repeats in a loop. With them, the sound decays in a given time, and its high frequencies decay faster.
/// </summary>
readonly struct Damping
{
    public readonly double Gain, Pole;

    /// <summary>Calculates the settings from the times in which a low and a high frequency decay.</summary>
    /// <param name="period">Length of the loop, in seconds.</param>
    /// <param name="hz">A low frequency.</param>
    /// <param name="ring">Time in which that frequency becomes 60 dB quieter, in seconds.</param>
    /// <param name="trebleHz">A high frequency.</param>
    /// <param name="trebleRing">Time in which the high frequency becomes 60 dB quieter, in seconds.</param>
    public Damping(double period, double hz, double ring, double trebleHz, double trebleRing)
    {
        var gain = Math.Pow(10, -3 * period / ring);
        var ratio = Math.Min(Math.Pow(10, -3 * period / trebleRing) / gain, 0.99999);
        var square = ratio * ratio;
        var middle = 1 - square * Math.Cos(Angle(trebleHz));
        Pole = (middle - Math.Sqrt(middle * middle - (1 - square) * (1 - square))) / (1 - square);
        Gain = Math.Min(0.99999, gain / GainAt(hz));
    }

    /// <summary>Returns by how many samples the filter delays a frequency.</summary>
    public double Delay(double hz)
        => Math.Atan2(Pole * Math.Sin(Angle(hz)), 1 - Pole * Math.Cos(Angle(hz))) / Angle(hz);

    double GainAt(double hz) => (1 - Pole) / Math.Sqrt(1 - 2 * Pole * Math.Cos(Angle(hz)) + Pole * Pole);

    static double Angle(double hz) => 2 * Math.PI * Math.Min(hz / Wave.Rate, 0.45);
}
