namespace Baker.Sounds;

/// <summary>
/// One line of a recipe, for example "noise 450 for 0.28 rise 0.11". Each option, such as "for", sets the numeric property with the same name.
/// </summary>
/// <param name="Kind">First word of the line: "noise", "tone", "play" or "sing".</param>
/// <param name="What">The words between the first word and the options.</param>
sealed record Layer(string Kind, string[] What)
{
    /// <summary>Time at which the layer starts in the effect, in seconds.</summary>
    public double At { get; set; }

    /// <summary>Volume of the layer, in dB.</summary>
    public double Level { get; set; }

    /// <summary>Length of the layer, in seconds.</summary>
    public double For { get; set; } = 0.2;

    /// <summary>Time from the start of the layer until its full volume, in seconds.</summary>
    public double Rise { get; set; } = 0.002;

    /// <summary>
    /// Time of the fade at the end, in seconds. If it is longer than the layer and <see cref="Rise"/> is short, the layer sounds like a stroke: loud at once,
    /// then quieter and quieter.
    /// </summary>
    public double Fall { get; set; } = 10;

    /// <summary>How many times the sound of the layer is played in a row; 1 to play it once.</summary>
    public int Times { get; set; } = 1;

    /// <summary>Time from the start of one sound to the start of the next, in seconds, if the layer plays its sound several times in a row.</summary>
    public double Every { get; set; } = 0.1;

    /// <summary>Strength of the random differences in time, pitch and volume between the repeats of the layer's sound, from 0 to 1.</summary>
    public double Stray { get; set; }

    /// <summary>
    /// How many more times the whole series of sounds is played, like a bird that sings three notes again after a pause. 0 to play the series only once.
    /// <see cref="Times"/> is the number of sounds in a series.
    /// </summary>
    public int Again { get; set; }

    /// <summary>
    /// Approximate time from the start of one series of sounds to the start of the next, in seconds. <see cref="Again"/> is the number of additional series.
    /// </summary>
    public double After { get; set; } = 5;

    /// <summary>
    /// How far the repeats of a layer are spread to the left and right, from 0 (all in the center) to 100. Only background sounds can use this.
    /// </summary>
    public double Spread { get; set; }

    /// <summary>Range of frequencies in a noise, in octaves.</summary>
    public double Wide { get; set; } = 1;

    /// <summary>Number of harmonics of a tone. 1 is a pure sine wave; more make it brighter.</summary>
    public double Rich { get; set; } = 1;

    /// <summary>How often the volume changes at random, as an average number per second; 0 for a steady volume.</summary>
    public double Flicker { get; set; }

    /// <summary>How strongly an instrument or a voice sounds, from 0 to 1.</summary>
    public double Force { get; set; } = 0.65;

    /// <summary>Amount of breath in a voice, from 0 to 1.</summary>
    public double Breath { get; set; } = 0.15;

    /// <summary>Multiplier for the pitch of a voice.</summary>
    public double Pitch { get; set; } = 1;

    /// <summary>Multiplier for the length of the throat. A longer throat makes a darker voice.</summary>
    public double Throat { get; set; } = 1;

    /// <summary>Multiplier for how far the mouth opens.</summary>
    public double Mouth { get; set; } = 1;

    /// <summary>Roughness of a voice, from 0 to 1.</summary>
    public double Rough { get; set; }

    /// <summary>How nasal a voice is, from 0 to 1.</summary>
    public double Nose { get; set; }

    /// <summary>Name of the voice that sings this layer; null for all voices.</summary>
    public string? Singer { get; init; }

    /// <summary>Returns the volume at a moment, from 0 to 1.</summary>
    /// <param name="time">Time since the start of the layer, in seconds.</param>
    public double VolumeAt(double time)
    {
        var fadeIn = Math.Min(1, time / Rise);
        // The sound of a stroke: loud at once, then quieter and quieter over the whole length.
        if (Rise < 0.02 && Fall > For) return fadeIn * Math.Exp(-5 * time / For) * Math.Sqrt(Math.Max(0, 1 - time / For));
        var fadeOut = Math.Clamp((For - time) / Math.Min(Fall, For), 0, 1);
        return fadeIn * fadeOut * fadeOut * Math.Sqrt(fadeOut);
    }
}
