namespace Engine;

/// <summary>The point at which a ray or a moving shape has hit a collider. The normal points away from the collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;
}
