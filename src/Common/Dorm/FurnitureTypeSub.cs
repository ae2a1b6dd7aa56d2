namespace Kelto.DormScene;

/// <summary>The sorts of furniture by which players look for it, which is the <c>typeSub</c> of its row.</summary>
public enum FurnitureTypeSub
{
    All, Wallpaper, Floor, Scenery, Table, Chair, Carpet, Bed, LargeObject, Grocery, Door, Window, Pendant, Wall, Removed1, Removed2, Corridor, Count,
}
