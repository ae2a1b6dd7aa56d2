namespace Baker.Sounds;

/// <summary>Who plays a line of the score, and where in the room.</summary>
sealed record Part(string Name, string Instrument, int Octave)
{
    /// <summary>Loudness beside the other parts in dB, whatever the instrument.</summary>
    public double Level { get; set; }

    /// <summary>From -100, left, to 100, right.</summary>
    public double Pan { get; set; }

    public double Room { get; set; } = 25;
    public double Hall { get; set; } = 25;

    public List<Note> Notes { get; } = [];
}
