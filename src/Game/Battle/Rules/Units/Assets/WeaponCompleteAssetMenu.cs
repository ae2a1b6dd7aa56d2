namespace Kelto;

public sealed class WeaponCompleteAssetMenu : DataAsset
{
    public WeaponBaseAssetMenu? weaponBaseAssetMenu;
    public Material? weaponMaterials;

    /// <summary>Visual effect that surrounds the weapon, such as a glow; null for none.</summary>
    public SceneObject? effect;
}
