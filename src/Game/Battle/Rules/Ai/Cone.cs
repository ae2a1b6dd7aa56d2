namespace Kelto.BattleScene;

/// <summary>Part of the ground in the form of a sector (a slice of a circle). It starts at <c>Center</c> and opens in the direction <c>Forward</c>.</summary>
/// <param name="Angle">Full opening angle, in degrees.</param>
/// <param name="Length">Distance from the center to the far end, in world units. By default, only the edge of the arena limits the cone.</param>
public readonly record struct Cone(Vector3 Center, Vector3 Forward, float Angle, float Length = float.PositiveInfinity);
