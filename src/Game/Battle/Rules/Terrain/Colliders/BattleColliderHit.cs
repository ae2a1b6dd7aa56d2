namespace Kelto;

/// <summary>The point at which a ray has hit a collider, and the transform of that collider's object.</summary>
public readonly record struct BattleColliderHit(Vector3 point, Transform transform);
