namespace Kelto.Editors.Rigs;

/// <summary>Complete appearance of a character in the dormitory: template and materials. Nothing in the game uses it.</summary>
public sealed class DormCharacterCompleteAssetMenu : DataAsset
{
    public SceneObject? basePrefab;
    public Material? faceMaterial, bodyMaterial;
}
