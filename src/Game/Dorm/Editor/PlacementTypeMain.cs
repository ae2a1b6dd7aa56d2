namespace Kelto.DormScene;

/// <summary>The bookmarks of the shelf, which are the <c>typeMain</c> of what stands there. The last one has the layouts that the player keeps.</summary>
public enum PlacementTypeMain { All, Decoration, Furniture, WallDecoration, Collection, MySet }
