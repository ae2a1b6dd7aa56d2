namespace Kelto.AssetMenu;

/// <summary>Look, sounds and weapons of a companion in one of its skins, or of an enemy.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public CharacterBaseAssetMenu? baseAssetMenu;

    /// <summary>Materials that replace those of the model. Null keeps the original one.</summary>
    public Material? faceMat, bodyMat, transparentMat;

    public WeaponCompleteAssetMenu? leftWeapon, rightWeapon;

    /// <summary>Sound of a hit on the unit: flesh, cloth, wood, stone or iron.</summary>
    public string madeOf = "flesh";

    /// <summary>Name of the voice for a unit without spoken lines. The sounds are called "NAME_cry", "NAME_hurt" and "NAME_end".</summary>
    public string voice = "";
}
