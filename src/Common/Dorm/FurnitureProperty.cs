namespace Kelto.DormScene;

/// <summary>Where a kind of furniture can be placed.</summary>
public enum FurnitureProperty { None, Wallpaper, Floor, Scenery, GroundObject, WallObject, Carpet }
