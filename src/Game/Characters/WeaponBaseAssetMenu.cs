namespace Kelto;

/// <summary>The shape of a weapon, which may exist in several colours.</summary>
public sealed class WeaponBaseAssetMenu : DataAsset
{
    public SceneObject? basePrefab;
}
