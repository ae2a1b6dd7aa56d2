namespace Baker.Sounds;

/// <summary>Sound of a letter that a voice sings. <c>First</c>, <c>Second</c> and <c>Third</c> are the frequencies that the mouth amplifies, in Hz.</summary>
readonly record struct Letter(double First, double Second, double Third)
{
    /// <summary>Length of a consonant, in seconds. 0 for a vowel: vowels share the rest of the word's time.</summary>
    public double Length { get; private init; }

    /// <summary>How loud the vocal cords are, from 0 (as in "h" or "s") to 1 (vowels).</summary>
    public double Voicing { get; private init; } = 1;

    /// <summary>Amount of breath from the throat. 0 is none, 1 is a lot.</summary>
    public double Breath { get; private init; }

    /// <summary>Amount of hiss from the teeth, as in "s". 0 is none, 1 is a lot.</summary>
    public double Hiss { get; private init; }

    /// <summary>How much of the sound goes through the nose, from 0 to 1.</summary>
    public double Nose { get; private init; }

    /// <summary>Frequency that is missing in a nasal sound because the mouth is closed, in Hz.</summary>
    public double RemovedFrequency { get; private init; } = 500;

    public static Letter Of(char name) => name switch
    {
        'a' => new(920, 1460, 2850),
        'e' => new(600, 2180, 2980),
        'i' => new(370, 2750, 3350),
        'o' => new(570, 960, 2800),
        'u' => new(410, 880, 2750),
        'v' => new(620, 1380, 2900),
        'y' => new(320, 2500, 3150) { Length = 0.06, Voicing = 0.7 },
        'w' => new(340, 740, 2600) { Length = 0.06, Voicing = 0.7 },
        'l' => new(380, 1300, 2950) { Length = 0.06, Voicing = 0.6 },
        'm' => new(490, 1200, 2250) { Length = 0.08, Voicing = 0.7, Nose = 1, RemovedFrequency = 460 },
        'n' => new(490, 1550, 2650) { Length = 0.07, Voicing = 0.7, Nose = 1, RemovedFrequency = 560 },
        'h' => new(620, 1500, 2850) { Length = 0.07, Voicing = 0, Breath = 0.6 },
        'k' => new(620, 1900, 2500) { Length = 0.035, Voicing = 0, Breath = 1.3 },
        't' => new(350, 1900, 2950) { Length = 0.03, Voicing = 0, Breath = 0.3, Hiss = 0.5 },
        's' => new(350, 2000, 2950) { Length = 0.1, Voicing = 0, Hiss = 0.16 },
        '\'' => new(620, 1500, 2850) { Length = 0.035, Voicing = 0 },
        _ => throw new FormatException($"A voice cannot sing the letter \"{name}\"."),
    };

    /// <summary>
    /// Breath ("h") and stops ("k") have no resonances of their own. For them, returns the letter with the resonances of its neighbor <paramref name="other"/>.
    /// Returns any other letter unchanged.
    /// </summary>
    public Letter ShapedBy(Letter other) => Breath > 0 || this is { Voicing: 0, Hiss: 0 } ? this with { First = other.First, Second = other.Second, Third = other.Third } : this;

    /// <summary>Returns a sound between this letter and <paramref name="goal"/>.</summary>
    /// <param name="resonanceShare">How far the frequencies of the mouth change, from 0 (this letter) to 1 (the goal).</param>
    /// <param name="voiceShare">How far voice and breath change, from 0 (this letter) to 1 (the goal).</param>
    public Letter Towards(Letter goal, double resonanceShare, double voiceShare) => new(
        First + (goal.First - First) * resonanceShare, Second + (goal.Second - Second) * resonanceShare, Third + (goal.Third - Third) * resonanceShare)
    {
        Voicing = Voicing + (goal.Voicing - Voicing) * voiceShare,
        Breath = Breath + (goal.Breath - Breath) * voiceShare,
        Hiss = Hiss + (goal.Hiss - Hiss) * voiceShare,
        Nose = Nose + (goal.Nose - Nose) * resonanceShare,
        RemovedFrequency = RemovedFrequency + (goal.RemovedFrequency - RemovedFrequency) * resonanceShare,
    };
}
