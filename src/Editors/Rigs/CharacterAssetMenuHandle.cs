namespace Kelto.Editors.Rigs;

/// <summary>Gives the model of a fighter what its record says.</summary>
public sealed class CharacterAssetMenuHandle : AssetMenuHandle<CharacterBaseAssetMenu>;
