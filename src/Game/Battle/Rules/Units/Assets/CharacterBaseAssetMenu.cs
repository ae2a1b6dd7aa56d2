namespace Kelto.AssetMenu;

/// <summary>Model, animations and size of a unit.</summary>
public sealed class CharacterBaseAssetMenu : DataAsset
{
    public SceneObject? basePrefab;

    /// <summary>The same model with moving hair and cloth, for the dormitory.</summary>
    public SceneObject? dynamicBoneInfosPrefab;

    public CylinderCollider cylinderCollider = new();
    public AnimatorController? battleAnimator, dormAnimator;

    /// <summary>Movement settings for the unit's kind of weapon.</summary>
    public CharacterRouteAssetMenu? routeAssetMenu;
}
