namespace Baker.Sounds;

/// <summary>A piece of music as it is written.</summary>
sealed class Score(string name)
{
    public string Name => name;
    public double Tempo { get; set; } = 80;
    public int Metre { get; set; } = 4;

    /// <summary>Where the second half of a beat falls, in percent.</summary>
    public double Swing { get; set; } = 50;

    /// <summary>By how many percent the tempo gives way at both ends of every four bars.</summary>
    public double Sway { get; set; } = 1.5;

    /// <summary>Loudness in dB beside the other pieces.</summary>
    public double Loud { get; set; }

    /// <summary>Played once and left to fade, not in a circle.</summary>
    public bool Once { get; set; }

    /// <summary>Seconds of silence before the first beat of a piece that is played once.</summary>
    public double Wait => Once ? 0.05 : 0;

    /// <summary>Intervals in semitones that this piece may sound although they rub.</summary>
    public HashSet<int> Allowed { get; } = [];

    public List<Part> Parts { get; } = [];

    /// <summary>The steps that may sound, section by section: first beat, and a bit for each of the twelve semitones.</summary>
    public List<(double Start, int Steps)> Modes { get; } = [];

    public double Beats { get; set; }

    public double Seconds(double beat)
    {
        var whole = Math.Floor(beat);
        var part = beat - whole;
        var late = Swing / 100;
        var swung = whole + (part < 0.5 ? part * 2 * late : late + (part - 0.5) * 2 * (1 - late));
        var phrase = Beats / Math.Max(1, Math.Round(Beats / (4 * Metre)));
        var sway = Sway / 100 * phrase / (2 * Math.PI) * Math.Sin(2 * Math.PI * swung / phrase);
        return (swung + sway) * 60 / Tempo;
    }
}
