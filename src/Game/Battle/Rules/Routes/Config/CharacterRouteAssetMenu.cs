namespace Kelto.AssetMenu;

/// <summary>How units with one kind of weapon move toward their targets and back.</summary>
public abstract class CharacterRouteAssetMenu : DataAsset;
