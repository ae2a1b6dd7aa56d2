namespace Kelto.BattleScene;

/// <summary>A piece of the ground that opens from a point by so many degrees. Unless it has a length, only the edge of the arena ends it.</summary>
public readonly record struct Cone(Vector3 Center, Vector3 Forward, float Angle, float Length = float.PositiveInfinity);
