namespace Kelto.BattleScene;

/// <summary>The sprites that the panels of a battle use for a unit.</summary>
/// <param name="battleSImage">Small portrait, for the turn order.</param>
/// <param name="battleBImage">Large portrait.</param>
/// <param name="fiveElementsBGImage">Background of the large portrait. It depends on the unit's element.</param>
/// <param name="battleBImageRight">Large portrait of the unit looking to the right. If it is null, the other large portrait is mirrored.</param>
public sealed record AssetInfo(Sprite? battleSImage, Sprite? battleBImage, Sprite? fiveElementsBGImage, Sprite? battleBImageRight);
