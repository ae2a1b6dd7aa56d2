namespace Kelto.DormScene;

/// <summary>What rooms consist of, what stands there, what hangs on walls and what was earned or given. The furniture shop has a page for each, one for all and one for whole themes.</summary>
public enum CommodityTypeMain { All, Decoration, Furniture, WallDecoration, Collection, Theme }
