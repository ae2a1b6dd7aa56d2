namespace Kelto.Editors.Rigs;

/// <summary>Gives the model of somebody at home what its record says.</summary>
public sealed class DormCharacterAssetMenuHandle : AssetMenuHandle<DormCharacterAssetMenu>;
