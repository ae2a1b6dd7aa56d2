namespace Baker.Sounds;

/// <summary>One line of a recipe: what sounds, and how.</summary>
sealed record Layer(string Kind, string[] What)
{
    /// <summary>Seconds from the start of the effect.</summary>
    public double At { get; set; }

    /// <summary>Loudness in dB.</summary>
    public double Level { get; set; }

    /// <summary>Seconds that it lasts, and of these, how many it takes to come and to go.</summary>
    public double For { get; set; } = 0.2;
    public double Rise { get; set; } = 0.002;
    public double Fall { get; set; } = 10;

    /// <summary>Repeats: how many, seconds apart, and how unlike each other from 0 to 1.</summary>
    public int Times { get; set; } = 1;
    public double Every { get; set; } = 0.1;
    public double Stray { get; set; }

    /// <summary>How many more times all of this returns, and about how many seconds later each time.</summary>
    public int Again { get; set; }
    public double After { get; set; } = 5;

    /// <summary>How far to both sides the repeats lie in the sound of a place, from 0 to 100.</summary>
    public double Spread { get; set; }

    /// <summary>Octaves that a noise covers.</summary>
    public double Wide { get; set; } = 1;

    /// <summary>How many overtones a tone has.</summary>
    public double Rich { get; set; } = 1;

    /// <summary>How often a second loudness flickers.</summary>
    public double Flicker { get; set; }

    /// <summary>Strength of an instrument's notes or a voice, from 0 to 1.</summary>
    public double Force { get; set; } = 0.65;

    /// <summary>Breath in a voice, and beside the usual, its pitch, the length of its throat and how far the mouth opens.</summary>
    public double Breath { get; set; } = 0.15;
    public double Pitch { get; set; } = 1;
    public double Throat { get; set; } = 1;
    public double Mouth { get; set; } = 1;

    /// <summary>How rough a voice is, and how much of it goes through the nose.</summary>
    public double Rough { get; set; }
    public double Nose { get; set; }

    /// <summary>Who alone sings it; null is everyone.</summary>
    public string? Singer { get; init; }

    /// <summary>Loudness at a moment of the layer.</summary>
    public double Envelope(double time)
    {
        var coming = Math.Min(1, time / Rise);
        // What is struck gives most of its strength at once, and then takes its time.
        if (Rise < 0.02 && Fall > For) return coming * Math.Exp(-5 * time / For) * Math.Sqrt(Math.Max(0, 1 - time / For));
        var going = Math.Clamp((For - time) / Math.Min(Fall, For), 0, 1);
        return coming * going * going * Math.Sqrt(going);
    }
}
