namespace Kelto.Editors.Rigs;

/// <summary>Somebody who fights, put together from a template, colours and weapons.</summary>
public sealed class CharacterCompleteAssetMenu : DataAsset
{
    public SceneObject? basePrefab;
    public Material? faceMaterial, bodyMaterial, transparentMaterial;
    public WeaponBaseAssetMenu? leftHandWeaponBaseAssetMenu, rightHandWeaponBaseAssetMenu;
    public WeaponCompleteAssetMenu? leftHandWeaponAssetMenu, rightHandWeaponAssetMenu;
}
