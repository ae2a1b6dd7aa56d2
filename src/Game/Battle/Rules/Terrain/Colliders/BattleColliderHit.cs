namespace Kelto;

/// <summary>Where a ray has met a collider, and whose.</summary>
public readonly record struct BattleColliderHit(Vector3 point, Transform transform);
