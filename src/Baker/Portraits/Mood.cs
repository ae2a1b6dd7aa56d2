namespace Baker.Portraits;

/// <summary>What her face does.</summary>
/// <param name="Open">How far her eyes are open; 0 is shut in laughter.</param>
/// <param name="BrowIn">How far the inner ends of her brows are lowered, and the outer ones.</param>
/// <param name="Corners">How far those of her mouth are raised.</param>
/// <param name="Cheek">How far it pushes up her lower lids.</param>
/// <param name="Gape">How far her mouth is open while she is silent.</param>
/// <param name="Teeth">Whether it shows them.</param>
sealed record Mood(double Open = 1, double BrowIn = 0, double BrowOut = 0, double Corners = 0, double Cheek = 0, double Gape = 0, bool Teeth = false)
{
    /// <summary>As she mostly looks.</summary>
    public static readonly Mood Usual = new(0.9, Corners: 1.5);

    /// <summary>The cry with which she strikes.</summary>
    public static readonly Mood Battle = new(1, 14, -5, -2, Gape: 1, Teeth: true);

    public static readonly Dictionary<string, Mood> All = new()
    {
        ["calm"] = new(0.84),
        ["smile"] = new(0.82, -3, -1, 8, 1),
        ["joy"] = new(0, -9, -4, 9, 1, 0.8, true),
        ["grin"] = new(0.8, 2, -5, 10, 1, 0.3, true),
        ["wry"] = new(0.72, 4, -9, 5),
        ["resolve"] = new(0.88, 9, -3, -1),
        ["anger"] = new(0.8, 13, -4, -5),
        ["worry"] = new(0.95, -12, 5, -4),
        ["surprise"] = new(1.18, -12, -10, -1, Gape: 0.5),
    };
}
