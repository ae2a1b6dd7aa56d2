namespace Kelto.DormScene;

/// <summary>
/// Categories of the furniture shop: parts of the room, furniture on the floor, furniture on walls, and items that were earned or given. <see cref="Theme"/>
/// sells whole themes.
/// </summary>
public enum CommodityTypeMain { All, Decoration, Furniture, WallDecoration, Collection, Theme }
