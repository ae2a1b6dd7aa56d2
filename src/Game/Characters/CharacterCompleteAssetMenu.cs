namespace Kelto.AssetMenu;

/// <summary>How a unit in one of her skins, or a foe, looks and what it carries.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public CharacterBaseAssetMenu? baseAssetMenu;

    /// <summary>Where one is missing, the model keeps its own.</summary>
    public Material? faceMat, bodyMat, transparentMat;

    public WeaponCompleteAssetMenu? leftWeapon, rightWeapon;
}
