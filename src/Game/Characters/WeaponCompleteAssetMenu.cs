namespace Kelto;

public sealed class WeaponCompleteAssetMenu : DataAsset
{
    public WeaponBaseAssetMenu? weaponBaseAssetMenu;
    public Material? weaponMaterials;

    /// <summary>What glows or drifts about its blade.</summary>
    public SceneObject? effect;
}
