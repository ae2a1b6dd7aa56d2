namespace Kelto.DormScene;

/// <summary>Where a kind of furniture belongs, which is the <c>property</c> of its row.</summary>
public enum FurnitureProperty { None, Wallpaper, Floor, Scenery, GroundObject, WallObject, Carpet }
