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
/// <param name="Iris">How large it is.</param>
sealed record Mood(double Open = 0.88, double BrowIn = 0, double BrowOut = 0, double Crooked = 0, double Corners = 0, double Wide = 1, double Gape = 0, double Cheek = 0, double Look = 0, double Iris = 1)
{
    /// <summary>The cry with which she strikes.</summary>
    public static readonly Mood Battle = new(1, 30, -14, 0, -8, 1.25, 1.2, 0.3, Iris: 0.88);

    public static readonly Dictionary<string, Mood> All = new()
    {
        ["calm"] = new(),
        ["smile"] = new(0.82, -22, -18, 0, 15, 1.5, 0, 1.15),
        ["joy"] = new(0.94, -32, -30, 0, 15, 1.3, 0.95, 1.2, Iris: 1.05),
        ["grin"] = new(0.8, 6, -22, 9, 14, 1.35, 0.46, 1.1, 3),
        ["wry"] = new(0.66, 10, -4, 15, 2, 1.2, 0, 0.2, 12),
        ["resolve"] = new(0.8, 36, -4, 0, -9, 0.95, Iris: 0.96),
        ["anger"] = new(0.9, 46, -30, 0, -18, 1.3, 0.62, 0.35, Iris: 0.82),
        ["worry"] = new(0.94, -50, 22, 0, -20, 0.8, 0, 0, 4, 1.06),
        ["surprise"] = new(1.24, -52, -50, 0, -12, 0.72, 0.9, 0.2, Iris: 0.78),
    };

    public static Mood Parse(string name) => All.GetValueOrDefault(name) ?? throw new FormatException();

    /// <summary>As somebody shows it who shows more or less of what she feels.</summary>
    public Mood Shown(double share)
    {
        var calm = All["calm"];
        return new(Mix(calm.Open, Open), Mix(0, BrowIn), Mix(0, BrowOut), Mix(0, Crooked), Mix(0, Corners), Mix(1, Wide), Mix(0, Gape), Mix(0, Cheek), Mix(0, Look), Mix(1, Iris));

        double Mix(double from, double to) => from + (to - from) * share;
    }
}
