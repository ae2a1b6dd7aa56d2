namespace Kelto.BattleScene;

/// <summary>The sprites of a unit in a battle.</summary>
/// <param name="fiveElementsBGImage">Background of the large portrait.</param>
/// <param name="battleBImageRight">Large portrait that looks to the right; null to mirror the other one.</param>
public sealed record AssetInfo(Sprite? battleSImage, Sprite? battleBImage, Sprite? fiveElementsBGImage, Sprite? battleBImageRight);
