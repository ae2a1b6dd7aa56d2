namespace Kelto.DormScene;

/// <summary>
/// Types of furniture by which lists are filtered. <see cref="Removed1"/> is furniture that was earned, <see cref="Removed2"/> furniture that was a gift.
/// </summary>
public enum FurnitureTypeSub
{
    All, Wallpaper, Floor, Scenery, Table, Chair, Carpet, Bed, LargeObject, Grocery, Door, Window, Pendant, Wall, Removed1, Removed2, Corridor, Count,
}
