namespace Kelto.AssetMenu;

/// <summary>Movement settings of a unit, depending on its kind of weapon.</summary>
public abstract class CharacterRouteAssetMenu : DataAsset;
