namespace Baker.Sounds;

/// <summary>A piece of music as its file describes it.</summary>
sealed class Score(string name)
{
    public string Name => name;
    public double Tempo { get; set; } = 80;
    public int Metre { get; set; } = 4;

    /// <summary>
    /// Time at which the second half of a beat starts, in percent of the beat. At 50, both halves have the same length; more makes the rhythm swing.
    /// </summary>
    public double Swing { get; set; } = 50;

    /// <summary>How much slower the tempo is at the start and end of every four bars (measures), in percent.</summary>
    public double Rubato { get; set; } = 1.5;

    /// <summary>Loudness compared to other pieces, in dB.</summary>
    public double LoudnessOffset { get; set; }

    /// <summary>True if the piece is played once and fades; false if it loops.</summary>
    public bool PlaysOnce { get; set; }

    /// <summary>Silence before the first beat, in seconds.</summary>
    public double LeadIn => PlaysOnce ? 0.05 : 0;

    /// <summary>Intervals, in semitones, that this piece may contain although they are dissonant.</summary>
    public HashSet<int> Allowed { get; } = [];

    public List<Part> Parts { get; } = [];

    /// <summary>
    /// The scale of each section: the beat at which the section starts, and a number with one bit for each of the twelve semitones. The bit is set if the
    /// section may contain this semitone.
    /// </summary>
    public List<(double Start, int Steps)> Scales { get; } = [];

    public double Beats { get; set; }

    public double TimeOf(double beat)
    {
        var wholeBeats = Math.Floor(beat);
        var part = beat - wholeBeats;
        var late = Swing / 100;
        var swung = wholeBeats + (part < 0.5 ? part * 2 * late : late + (part - 0.5) * 2 * (1 - late));
        var phrase = Beats / Math.Max(1, Math.Round(Beats / (4 * Metre)));
        var sway = Rubato / 100 * phrase / (2 * Math.PI) * Math.Sin(2 * Math.PI * swung / phrase);
        return (swung + sway) * 60 / Tempo;
    }
}
