namespace Kelto.DormScene;

/// <summary>The sorts of furniture by which players look for it. <see cref="Removed1"/> is what deeds have earned, <see cref="Removed2"/> what was a gift.</summary>
public enum FurnitureTypeSub
{
    All, Wallpaper, Floor, Scenery, Table, Chair, Carpet, Bed, LargeObject, Grocery, Door, Window, Pendant, Wall, Removed1, Removed2, Corridor, Count,
}
