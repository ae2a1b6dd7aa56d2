namespace Baker.Sounds;

/// <summary>One note: in beats as it is written, in seconds as it is played.</summary>
sealed record Note(double Start, double Length)
{
    /// <summary>MIDI number; 0 for a drum, which has its own.</summary>
    public double Pitch { get; init; }

    /// <summary>From 0, hardly touched, to 1, with full strength.</summary>
    public double Force { get; init; } = 0.65;

    /// <summary>Follows the note before it without a breath.</summary>
    public bool Joined { get; init; }

    /// <summary>Semitones from which the pitch slides to its place.</summary>
    public double Slide { get; init; }

    /// <summary>Semitones of a short note that leads in, 0 for none.</summary>
    public double Grace { get; init; }

    /// <summary>Struck again and again for as long as it lasts.</summary>
    public bool Rolled { get; init; }

    /// <summary>A drum struck at its edge.</summary>
    public bool Edge { get; init; }

    /// <summary>Where it is written: the line of the score, and the bar of the section.</summary>
    public (int Row, int Bar) Place { get; init; }

    public double End => Start + Length;
    public double Hz => 440 * Math.Pow(2, (Pitch - 69) / 12);
}
