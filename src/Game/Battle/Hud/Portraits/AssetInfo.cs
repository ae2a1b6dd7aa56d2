namespace Kelto.BattleScene;

/// <summary>The sprites of a unit in a battle.</summary>
/// <param name="fiveElementsBGImage">Background of the large portrait. It depends on the unit's element.</param>
/// <param name="battleBImageRight">Large portrait of the unit looking to the right. If it is null, the other portrait is mirrored.</param>
public sealed record AssetInfo(Sprite? battleSImage, Sprite? battleBImage, Sprite? fiveElementsBGImage, Sprite? battleBImageRight);
