namespace Kelto.Editors.Rigs;

/// <summary>Complete appearance of a unit: template, materials and weapons. Nothing in the game uses it.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public SceneObject? basePrefab;
    public Material? faceMaterial, bodyMaterial, transparentMaterial;
    public WeaponBaseAssetMenu? leftHandWeaponBaseAssetMenu, rightHandWeaponBaseAssetMenu;
    public WeaponCompleteAssetMenu? leftHandWeaponAssetMenu, rightHandWeaponAssetMenu;
}
