namespace Kelto.DormScene;

/// <summary>Where a kind of furniture belongs.</summary>
public enum FurnitureProperty { None, Wallpaper, Floor, Scenery, GroundObject, WallObject, Carpet }
