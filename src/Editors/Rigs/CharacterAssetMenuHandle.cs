namespace Kelto.Editors.Rigs;

/// <summary>Applies the values of a data asset to the model of a unit.</summary>
public sealed class CharacterAssetMenuHandle : AssetMenuHandle<CharacterBaseAssetMenu>;
