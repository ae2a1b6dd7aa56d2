namespace Baker.Sounds;

/// <summary>Makes a loop of delay die away in a given time, and its treble in a shorter one.</summary>
readonly struct Damping
{
    public readonly double Gain, Pole;

    /// <param name="period">Seconds of one turn of the loop.</param>
    /// <param name="ring">Seconds until the sound at the frequency <paramref name="hz"/> is 60 dB down.</param>
    /// <param name="trebleRing">The same at <paramref name="trebleHz"/>.</param>
    public Damping(double period, double hz, double ring, double trebleHz, double trebleRing)
    {
        var gain = Math.Pow(10, -3 * period / ring);
        var ratio = Math.Min(Math.Pow(10, -3 * period / trebleRing) / gain, 0.99999);
        var square = ratio * ratio;
        var middle = 1 - square * Math.Cos(Angle(trebleHz));
        Pole = (middle - Math.Sqrt(middle * middle - (1 - square) * (1 - square))) / (1 - square);
        Gain = Math.Min(0.99999, gain / Size(hz));
    }

    /// <summary>Samples by which the loop's filter delays a frequency.</summary>
    public double Delay(double hz)
        => Math.Atan2(Pole * Math.Sin(Angle(hz)), 1 - Pole * Math.Cos(Angle(hz))) / Angle(hz);

    double Size(double hz) => (1 - Pole) / Math.Sqrt(1 - 2 * Pole * Math.Cos(Angle(hz)) + Pole * Pole);

    static double Angle(double hz) => 2 * Math.PI * Math.Min(hz / Wave.Rate, 0.45);
}
