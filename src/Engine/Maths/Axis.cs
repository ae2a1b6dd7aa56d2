namespace Engine;

public enum Axis { X, Y, Z }

public static class Axes
{
    /// <summary>Returns a vector of length 1 along an axis.</summary>
    public static Vector3 ToVector(this Axis axis) => axis switch { Axis.X => Vector3.UnitX, Axis.Y => Vector3.UnitY, _ => Vector3.UnitZ };
}
