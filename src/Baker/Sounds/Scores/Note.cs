namespace Baker.Sounds;

/// <summary>A note. In a score, its start and length are in beats; in a performance, they are in seconds.</summary>
sealed record Note(double Start, double Length)
{
    /// <summary>MIDI note number. 0 for a drum, which has a pitch of its own.</summary>
    public double Pitch { get; init; }

    /// <summary>Strength of the note, from 0 to 1.</summary>
    public double Force { get; init; } = 0.65;

    /// <summary>True if the note follows the previous one without a pause.</summary>
    public bool IsJoined { get; init; }

    /// <summary>
    /// How far from its own pitch the note starts, in semitones; negative is lower. The pitch then slides to that of the note. 0 for no slide.
    /// </summary>
    public double Slide { get; init; }

    /// <summary>Interval from this note to a very short note (grace note) that is played before it, in semitones; 0 for none.</summary>
    public double Grace { get; init; }

    /// <summary>True for a drum roll or tremolo: the note is struck again and again for its whole length.</summary>
    public bool IsRolled { get; init; }

    /// <summary>True if a drum is struck at its edge.</summary>
    public bool IsAtEdge { get; init; }

    /// <summary>Position in the score: the line of the file, and the bar (measure) within the section. Both are counted from 1.</summary>
    public (int Row, int Bar) Place { get; init; }

    public double End => Start + Length;
    public double Hz => 440 * Math.Pow(2, (Pitch - 69) / 12);
}
