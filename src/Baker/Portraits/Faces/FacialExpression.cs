namespace Baker.Portraits;

/// <summary>A facial expression. Distances are in the coordinates of the head.</summary>
/// <param name="EyesOpen">How far the eyes are open: 0 is closed, 1 is wide open.</param>
/// <param name="InnerBrows">How far the inner ends of the eyebrows are lowered; negative if raised.</param>
/// <param name="OuterBrows">How far the outer ends of the eyebrows are lowered; negative if raised.</param>
/// <param name="Asymmetry">How much higher the eyebrow and the corner of the mouth are on the near side of the face than on the far side.</param>
/// <param name="MouthCorners">How far the corners of the mouth are raised; negative if lowered.</param>
/// <param name="MouthWidth">Width of the mouth as a multiple of the usual width.</param>
/// <param name="MouthOpen">How far the mouth is open while the character is silent: 0 is closed, 1 is wide open.</param>
/// <param name="Cheek">How far the cheeks are raised and red: 0 is not at all, 1 is clearly visible.</param>
/// <param name="LookAside">How far the eyes look to the side, toward the viewer; negative for away from the viewer.</param>
/// <param name="LookDown">How far the eyes look down; negative for up.</param>
/// <param name="IrisSize">Size of the irises as a multiple of the usual size.</param>
/// <param name="Laughs">True if the eyes are closed by laughter.</param>
/// <param name="Squint">How far the eye on the far side is narrowed, from 0 to 1.</param>
/// <param name="Frown">How far the eyebrows press the upper lids down beside the nose: 0 is not at all, 1 is an angry look.</param>
sealed record FacialExpression(double EyesOpen = 0.88, double InnerBrows = 0, double OuterBrows = 0, double Asymmetry = 0, double MouthCorners = 0, double MouthWidth = 1, double MouthOpen = 0,
    double Cheek = 0, double LookAside = 0, double LookDown = 0, double IrisSize = 1, bool Laughs = false, double Squint = 0, double Frown = 0)
{
    /// <summary>Expression of a shout during an attack.</summary>
    public static readonly FacialExpression Shout = new(0.86, 38, -18, 0, -8, 1.25, 1.2, 0.3, IrisSize: 0.95, Frown: 1);

    public static readonly Dictionary<string, FacialExpression> All = new()
    {
        ["calm"] = new(),
        ["smile"] = new(0.7, -18, -22, 0, 20, 1.5, 0, 1.6),
        ["joy"] = new(0.78, -22, -32, 0, 15, 1.2, 1, 1.4, Laughs: true),
        ["grin"] = new(0.86, 10, -22, 14, 18, 1.45, 0.62, 1.1, 4, Squint: 0.3),
        ["wry"] = new(0.58, 18, -4, 34, -6, 1.1, 0, 0.2, 17),
        ["resolve"] = new(0.82, 12, -8, 0, -1, 0.95, IrisSize: 1, Frown: 0.35),
        ["anger"] = new(0.84, 54, -20, 0, -22, 1.25, 0.9, 0.35, IrisSize: 0.82, Frown: 1.1),
        ["worry"] = new(0.76, -56, 26, 0, -22, 0.9, LookAside: -12, LookDown: 9),
        ["surprise"] = new(1.06, -56, -50, 0, -12, 0.7, 1.15, 0.2, LookDown: -8, IrisSize: 0.86),
    };

    /// <summary>Usual expressions of the characters. The key is the name of a temper, such as "proud". Each character has one temper.</summary>
    static readonly Dictionary<string, FacialExpression> tempers = new()
    {
        ["charming"] = new(0.78, -16, -16, 12, 10, 1.2, 0, 0.8, 3),
        ["cheeky"] = new(0.9, 0, -16, 24, 18, 1.4, 0.4, 0.9, 6, Squint: 0.3),
        ["cool"] = new(0.72, 4, -2, 4, 3, 1, LookAside: 5),
        ["dreamy"] = new(0.76, -18, -4, 0, 12, 0.95, 0, 0.7, -7, -5),
        ["eager"] = new(0.92, -8, -18, 10, 16, 1.2, 0.7, 0.6, 4),
        ["hearty"] = new(0.84, -14, -20, 4, 16, 1.2, 1, 1.4),
        ["kind"] = new(0.84, -20, 0, 0, 13, 1, 0, 2.1),
        ["proud"] = new(0.7, 4, -4, 16, 7, 1, LookAside: 9, LookDown: 3),
        ["shy"] = new(0.84, -10, 0, 8, 6, 0.95, 0, 1.5, 16, 4),
        ["stern"] = new(0.8, 14, 0, 0, 3, 1),
        ["warm"] = new(0.7, -18, 0, 0, 16, 1.2, 0, 0.8),
        ["wistful"] = new(0.84, -12, 0, 0, 6, 1, LookAside: -12, LookDown: -3),
    };

    /// <summary>A serious version of this expression: the mouth is closed and hardly smiles.</summary>
    public FacialExpression Serious => this with { Asymmetry = 0.3 * Asymmetry, MouthCorners = Math.Min(MouthCorners, 7), MouthWidth = Math.Min(MouthWidth, 0.95), MouthOpen = 0,
        Cheek = 0, Squint = 0 };

    public static FacialExpression Parse(string name) => tempers.GetValueOrDefault(name) ?? throw new FormatException();

    /// <summary>Returns a weaker or stronger version of this expression. Characters who show emotions weakly don't close their eyes when they laugh.</summary>
    /// <param name="strength">0 is the calm expression, 1 is this one, more is stronger.</param>
    public FacialExpression WithStrength(double strength)
    {
        var calm = All["calm"];
        return new(Mix(calm.EyesOpen, EyesOpen), Mix(0, InnerBrows), Mix(0, OuterBrows), Mix(0, Asymmetry), Mix(0, MouthCorners), Mix(1, MouthWidth), Mix(0, MouthOpen),
            Mix(0, Cheek), Mix(0, LookAside), Mix(0, LookDown), Mix(1, IrisSize), Laughs && strength > 0.94, Mix(0, Squint), Mix(0, Frown));

        double Mix(double from, double to) => from + (to - from) * strength;
    }
}
