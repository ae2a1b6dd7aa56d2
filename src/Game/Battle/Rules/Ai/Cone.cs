namespace Kelto.BattleScene;

/// <summary>Part of the ground that opens from a point in one direction.</summary>
/// <param name="Angle">Full opening angle, in degrees.</param>
/// <param name="Length">Distance from the center to the far end, in world units. By default, only the edge of the arena limits the cone.</param>
public readonly record struct Cone(Vector3 Center, Vector3 Forward, float Angle, float Length = float.PositiveInfinity);
