namespace Kelto.AssetMenu;

/// <summary>Look, sounds and weapons of a companion in one of its skins, or of an enemy.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public CharacterBaseAssetMenu? baseAssetMenu;

    /// <summary>Materials that replace those of the model. Null keeps the original one.</summary>
    public Material? faceMat, bodyMat, transparentMat;

    public WeaponCompleteAssetMenu? leftWeapon, rightWeapon;

    /// <summary>
    /// How loosely single parts of hair and clothes swing, from 0 (almost rigid) to 1 (hang freely), by the names of their joints. All other parts keep the value
    /// of the model.
    /// </summary>
    public Dictionary<string, float> softness = [];

    /// <summary>Sound of a hit on the unit: flesh, cloth, wood, stone or iron.</summary>
    public string madeOf = "flesh";

    /// <summary>Name of the voice for a unit without spoken lines. The sounds are called "NAME_cry", "NAME_hurt" and "NAME_end".</summary>
    public string voice = "";
}
