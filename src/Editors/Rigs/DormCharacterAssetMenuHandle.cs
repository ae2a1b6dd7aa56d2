namespace Kelto.Editors.Rigs;

/// <summary>Applies the values of a data asset to the model of a character in the dormitory. Nothing in the game uses it.</summary>
public sealed class DormCharacterAssetMenuHandle : AssetMenuHandle<DormCharacterAssetMenu>;
