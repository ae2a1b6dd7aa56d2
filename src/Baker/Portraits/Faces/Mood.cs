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
sealed record Mood(double Open = 0.88, double BrowIn = 0, double BrowOut = 0, double Crooked = 0, double Corners = 0, double Wide = 1, double Gape = 0, double Cheek = 0, double Look = 0, double Down = 0, double Iris = 1, bool Laughs = false)
{
    /// <summary>The cry with which she strikes.</summary>
    public static readonly Mood Battle = new(1, 38, -18, 0, -8, 1.25, 1.2, 0.3, Iris: 0.95);

    public static readonly Dictionary<string, Mood> All = new()
    {
        ["calm"] = new(),
        ["smile"] = new(0.8, -26, -22, 0, 20, 1.55, 0, 1.3),
        ["joy"] = new(0.92, -38, -36, 0, 18, 1.4, 1.05, 1.3, Iris: 1.05, Laughs: true),
        ["grin"] = new(0.82, 10, -30, 13, 17, 1.4, 0.44, 1.1, 3),
        ["wry"] = new(0.68, 16, -8, 22, 4, 1.25, 0, 0.2, 14),
        ["resolve"] = new(0.8, 46, -10, 0, -9, 0.95, Iris: 0.97),
        ["anger"] = new(0.9, 60, -38, 0, -14, 1.15, 0.62, 0.35, Iris: 0.92),
        ["worry"] = new(0.74, -46, 22, 0, -26, 0.8, Look: -3, Down: 9, Iris: 1.04),
        ["surprise"] = new(1.2, -60, -58, 0, -12, 0.75, 1, 0.2, Iris: 0.9),
    };

    public static Mood Parse(string name) => All.GetValueOrDefault(name) ?? throw new FormatException();

    /// <summary>As somebody shows it who shows more or less of what she feels. Only who hides nothing laughs with closed eyes.</summary>
    public Mood Shown(double share)
    {
        var calm = All["calm"];
        return new(Mix(calm.Open, Open), Mix(0, BrowIn), Mix(0, BrowOut), Mix(0, Crooked), Mix(0, Corners), Mix(1, Wide), Mix(0, Gape), Mix(0, Cheek), Mix(0, Look), Mix(0, Down), Mix(1, Iris), Laughs && share > 1.05);

        double Mix(double from, double to) => from + (to - from) * share;
    }
}
