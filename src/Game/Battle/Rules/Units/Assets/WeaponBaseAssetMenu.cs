namespace Kelto;

/// <summary>Shape of a weapon, which can exist in several colours.</summary>
public sealed class WeaponBaseAssetMenu : RigAssetMenu
{
    public SceneObject? basePrefab;
}
