namespace Kelto;

/// <summary>The shape of a weapon, which may exist in several colours.</summary>
public sealed class WeaponBaseAssetMenu : RigAssetMenu
{
    public SceneObject? basePrefab;
}
