namespace Baker.Sounds;

/// <summary>What a letter asks of a voice: the three tones at which the mouth rings, and what folds, breath and nose do meanwhile.</summary>
readonly record struct Letter(double First, double Second, double Third)
{
    /// <summary>Seconds that a consonant takes. Vowels, which have 0, share what is left.</summary>
    public double Lasts { get; private init; }

    /// <summary>How much the folds sound, and how much air escapes between them and at the teeth.</summary>
    public double Sound { get; private init; } = 1;
    public double Air { get; private init; }
    public double Hiss { get; private init; }

    /// <summary>How far the sound goes through the nose, and which tone the closed mouth then swallows.</summary>
    public double Nose { get; private init; }
    public double Swallowed { get; private init; } = 500;

    public static Letter Of(char name) => name switch
    {
        'a' => new(920, 1460, 2850),
        'e' => new(600, 2180, 2980),
        'i' => new(370, 2750, 3350),
        'o' => new(570, 960, 2800),
        'u' => new(410, 880, 2750),
        'v' => new(620, 1380, 2900),
        'y' => new(320, 2500, 3150) { Lasts = 0.06, Sound = 0.7 },
        'w' => new(340, 740, 2600) { Lasts = 0.06, Sound = 0.7 },
        'l' => new(380, 1300, 2950) { Lasts = 0.06, Sound = 0.6 },
        'm' => new(490, 1200, 2250) { Lasts = 0.08, Sound = 0.7, Nose = 1, Swallowed = 460 },
        'n' => new(490, 1550, 2650) { Lasts = 0.07, Sound = 0.7, Nose = 1, Swallowed = 560 },
        'h' => new(620, 1500, 2850) { Lasts = 0.07, Sound = 0, Air = 0.6 },
        'k' => new(620, 1900, 2500) { Lasts = 0.035, Sound = 0, Air = 1.3 },
        't' => new(350, 1900, 2950) { Lasts = 0.03, Sound = 0, Air = 0.3, Hiss = 0.5 },
        's' => new(350, 2000, 2950) { Lasts = 0.1, Sound = 0, Hiss = 0.16 },
        '\'' => new(620, 1500, 2850) { Lasts = 0.035, Sound = 0 },
        _ => throw new FormatException($"no letter {name}"),
    };

    /// <summary>The breath of an h and the stop before a vowel have the shape of what is said beside them.</summary>
    public Letter Beside(Letter other) => Air > 0 || this is { Sound: 0, Hiss: 0 } ? this with { First = other.First, Second = other.Second, Third = other.Third } : this;

    /// <summary>A part of the way to another one. The tongue is slower than the folds.</summary>
    public Letter Towards(Letter goal, double tongue, double folds) => new(
        First + (goal.First - First) * tongue, Second + (goal.Second - Second) * tongue, Third + (goal.Third - Third) * tongue)
    {
        Sound = Sound + (goal.Sound - Sound) * folds,
        Air = Air + (goal.Air - Air) * folds,
        Hiss = Hiss + (goal.Hiss - Hiss) * folds,
        Nose = Nose + (goal.Nose - Nose) * tongue,
        Swallowed = Swallowed + (goal.Swallowed - Swallowed) * tongue,
    };
}
