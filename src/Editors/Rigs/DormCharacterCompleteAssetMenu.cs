namespace Kelto.Editors.Rigs;

/// <summary>Somebody at home, put together from a template and colours.</summary>
public sealed class DormCharacterCompleteAssetMenu : DataAsset
{
    public SceneObject? basePrefab;
    public Material? faceMaterial, bodyMaterial;
}
