namespace Engine;

/// <summary>Where a ray or a moving body met a collider. The normal points back to where it came from.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;
}
