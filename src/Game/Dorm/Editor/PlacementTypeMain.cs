namespace Kelto.DormScene;

/// <summary>
/// Tabs of the furniture editor. They are the same as in <see cref="CommodityTypeMain"/>, but the last one shows saved layouts instead of themes.
/// </summary>
public enum PlacementTypeMain { All, Decoration, Furniture, WallDecoration, Collection, MySet }
