/*
 * Pairs a placement with the prefab that belongs there.
 */
namespace Kelto.AssetMenu;

public sealed class CustomTransformPrefab : CustomTransform
{
    public SceneObject prefab = null!;
}
