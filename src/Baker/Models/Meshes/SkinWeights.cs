namespace Baker.Models;

/// <summary>Skin weights of a vertex: up to four joints and their weights, which add up to 1.</summary>
readonly record struct SkinWeights(int JointA, float WeightA = 1, int JointB = 0, float WeightB = 0, int JointC = 0, float WeightC = 0, int JointD = 0, float WeightD = 0)
{
    /// <summary>Returns the weights for a point between two joints: a fraction of 0 follows only the first, 1 only the second.</summary>
    public static SkinWeights Blend(int a, int b, float fraction) => fraction <= 0 ? new SkinWeights(a) : fraction >= 1 ? new SkinWeights(b) : new SkinWeights(a, 1 - fraction, b, fraction);

    public bool Includes(int joint) => JointA == joint || WeightB > 0 && JointB == joint || WeightC > 0 && JointC == joint || WeightD > 0 && JointD == joint;
}
