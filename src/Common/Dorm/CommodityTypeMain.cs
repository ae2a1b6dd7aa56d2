namespace Kelto.DormScene;

/// <summary>The pages of the furniture shop. All but the first and the last are the <c>typeMain</c> of what is sold there.</summary>
public enum CommodityTypeMain { All, Decoration, Furniture, WallDecoration, Collection, Theme }
