namespace Kelto;

public sealed class WeaponCompleteAssetMenu : DataAsset
{
    public WeaponBaseAssetMenu? weaponBaseAssetMenu;
    public Material? weaponMaterials;

    /// <summary>Effect that glows or drifts at the weapon.</summary>
    public SceneObject? effect;
}
