namespace Kelto.AssetMenu;

/// <summary>How a unit in one of her skins, or a foe, looks and what it carries.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public CharacterBaseAssetMenu? baseAssetMenu;

    /// <summary>Where one is missing, the model keeps its own.</summary>
    public Material? faceMat, bodyMat, transparentMat;

    public WeaponCompleteAssetMenu? leftWeapon, rightWeapon;

    /// <summary>What is heard when it is struck: flesh, cloth, wood, stone or iron.</summary>
    public string madeOf = "flesh";

    /// <summary>Whose cries it has, where it has no words: "voice_cry", "voice_hurt" and "voice_end" are sounds.</summary>
    public string voice = "";
}
