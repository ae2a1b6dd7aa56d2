namespace Baker.Portraits;

/// <summary>What her face does.</summary>
/// <param name="Open">How far her eyes are open.</param>
/// <param name="BrowIn">How far the inner ends of her brows are lowered, and the outer ones.</param>
/// <param name="Crooked">How far the near brow and the near corner of her mouth rise above the others.</param>
/// <param name="Corners">How far those of her mouth are raised.</param>
/// <param name="Wide">How wide her mouth is.</param>
/// <param name="Gape">How far it is open while she is silent.</param>
/// <param name="Cheek">How far her cheeks push up the lower lids, and redden.</param>
/// <param name="Look">How far she looks to the side, toward us.</param>
/// <param name="Down">How far she looks down.</param>
/// <param name="Iris">How large it is.</param>
/// <param name="Laughs">Whether she closes her eyes over it.</param>
/// <param name="Squint">How far she narrows the eye that is farther away.</param>
/// <param name="Glare">How far her brows press the upper lids down beside her nose.</param>
sealed record Mood(double Open = 0.88, double BrowIn = 0, double BrowOut = 0, double Crooked = 0, double Corners = 0, double Wide = 1, double Gape = 0,
    double Cheek = 0, double Look = 0, double Down = 0, double Iris = 1, bool Laughs = false, double Squint = 0, double Glare = 0)
{
    /// <summary>The cry with which she strikes.</summary>
    public static readonly Mood Battle = new(0.86, 38, -18, 0, -8, 1.25, 1.2, 0.3, Iris: 0.95, Glare: 1);

    public static readonly Dictionary<string, Mood> All = new()
    {
        ["calm"] = new(),
        ["smile"] = new(0.7, -18, -22, 0, 20, 1.5, 0, 1.6),
        ["joy"] = new(0.78, -22, -32, 0, 15, 1.2, 1, 1.4, Laughs: true),
        ["grin"] = new(0.86, 10, -22, 14, 18, 1.45, 0.62, 1.1, 4, Squint: 0.3),
        ["wry"] = new(0.58, 18, -4, 34, -6, 1.1, 0, 0.2, 17),
        ["resolve"] = new(0.82, 12, -8, 0, -1, 0.95, Iris: 1, Glare: 0.35),
        ["anger"] = new(0.84, 54, -20, 0, -22, 1.25, 0.9, 0.35, Iris: 0.82, Glare: 1.1),
        ["worry"] = new(0.76, -56, 26, 0, -22, 0.9, Look: -12, Down: 9),
        ["surprise"] = new(1.06, -56, -50, 0, -12, 0.7, 1.15, 0.2, Down: -8, Iris: 0.86),
    };

    /// <summary>What somebody's face does by itself, from which one knows her temper.</summary>
    static readonly Dictionary<string, Mood> tempers = new()
    {
        ["charming"] = new(0.78, -16, -16, 12, 10, 1.2, 0, 0.8, 3),
        ["cheeky"] = new(0.9, 0, -16, 24, 18, 1.4, 0.4, 0.9, 6, Squint: 0.3),
        ["cool"] = new(0.72, 4, -2, 4, 3, 1, Look: 5),
        ["dreamy"] = new(0.76, -18, -4, 0, 12, 0.95, 0, 0.7, -7, -5),
        ["eager"] = new(0.92, -8, -18, 10, 16, 1.2, 0.7, 0.6, 4),
        ["hearty"] = new(0.84, -14, -20, 4, 16, 1.2, 1, 1.4),
        ["kind"] = new(0.84, -20, 0, 0, 13, 1, 0, 2.1),
        ["proud"] = new(0.7, 4, -4, 16, 7, 1, Look: 9, Down: 3),
        ["shy"] = new(0.84, -10, 0, 8, 6, 0.95, 0, 1.5, 16, 4),
        ["stern"] = new(0.8, 14, 0, 0, 3, 1),
        ["warm"] = new(0.7, -18, 0, 0, 16, 1.2, 0, 0.8),
        ["wistful"] = new(0.84, -12, 0, 0, 6, 1, Look: -12, Down: -3),
    };

    /// <summary>The same temper where there is little to smile at.</summary>
    public Mood Quiet => this with { Crooked = 0.3 * Crooked, Corners = Math.Min(Corners, 7), Wide = Math.Min(Wide, 0.95), Gape = 0, Cheek = 0, Squint = 0 };

    public static Mood Parse(string name) => tempers.GetValueOrDefault(name) ?? throw new FormatException();

    /// <summary>As somebody shows it who shows more or less of what she feels. Only who hides little laughs with closed eyes.</summary>
    public Mood Shown(double share)
    {
        var calm = All["calm"];
        return new(Mix(calm.Open, Open), Mix(0, BrowIn), Mix(0, BrowOut), Mix(0, Crooked), Mix(0, Corners), Mix(1, Wide), Mix(0, Gape),
            Mix(0, Cheek), Mix(0, Look), Mix(0, Down), Mix(1, Iris), Laughs && share > 0.94, Mix(0, Squint), Mix(0, Glare));

        double Mix(double from, double to) => from + (to - from) * share;
    }
}
