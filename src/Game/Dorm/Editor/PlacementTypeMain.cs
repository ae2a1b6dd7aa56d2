namespace Kelto.DormScene;

/// <summary>The bookmarks of the shelf: those of <see cref="CommodityTypeMain"/>, and in place of the themes the layouts that the player keeps.</summary>
public enum PlacementTypeMain { All, Decoration, Furniture, WallDecoration, Collection, MySet }
