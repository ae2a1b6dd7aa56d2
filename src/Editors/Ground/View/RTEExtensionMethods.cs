namespace RTE;

/// <summary>Compares positions and rotations. Differences that are too small to see are ignored. Nothing in the game uses it.</summary>
public static class RTEExtensionMethods
{
    public static bool Approximately(this Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.001f;

    public static bool Approximately(this Quaternion a, Quaternion b) => MathF.Abs(Quaternion.Dot(a, b)) > 0.999f;
}
