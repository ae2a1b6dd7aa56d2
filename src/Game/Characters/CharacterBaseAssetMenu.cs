namespace Kelto.AssetMenu;

/// <summary>The body of a unit or foe, how it moves and how much room it takes.</summary>
public sealed class CharacterBaseAssetMenu : DataAsset
{
    public SceneObject? basePrefab;

    /// <summary>The same with hair and cloth that swing, for the rooms.</summary>
    public SceneObject? dynamicBoneInfosPrefab;

    public CylinderCollider cylinderCollider = new();
    public AnimatorController? battleAnimator, dormAnimator;

    /// <summary>Of the kind of the unit's weapon.</summary>
    public CharacterRouteAssetMenu? routeAssetMenu;
}
