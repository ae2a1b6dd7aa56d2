namespace Baker.Sounds;

/// <summary>A part of a score: one instrument with its notes and its position between left and right.</summary>
/// <param name="Octave">Octave of the note that the score writes as "1".</param>
sealed record Part(string Name, string Instrument, int Octave)
{
    /// <summary>Loudness compared to the other parts, in dB. At 0, all instruments are equally loud.</summary>
    public double Level { get; set; }

    /// <summary>Position between left (-100) and right (100).</summary>
    public double Pan { get; set; }

    /// <summary>Volume of the reverb of a small room, in percent.</summary>
    public double Room { get; set; } = 25;

    /// <summary>Volume of the reverb of a concert hall, in percent.</summary>
    public double Hall { get; set; } = 25;

    public List<Note> Notes { get; } = [];
}
