namespace Baker.Figures;

/// <summary>Skin weights of a vertex: up to four joints and their weights, which add up to 1.</summary>
readonly record struct Hold(int A, float ShareA = 1, int B = 0, float ShareB = 0, int C = 0, float ShareC = 0, int D = 0, float ShareD = 0)
{
    /// <summary>Returns the weights for a point between two joints: a fraction of 0 follows only the first, 1 only the second.</summary>
    public static Hold Between(int a, int b, float share) => share <= 0 ? new Hold(a) : share >= 1 ? new Hold(b) : new Hold(a, 1 - share, b, share);

    public bool Has(int joint) => A == joint || ShareB > 0 && B == joint || ShareC > 0 && C == joint || ShareD > 0 && D == joint;
}
