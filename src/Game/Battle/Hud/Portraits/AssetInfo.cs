namespace Kelto.BattleScene;

/// <summary>The pictures of somebody in a battle.</summary>
/// <param name="fiveElementsBGImage">What stands behind the large one.</param>
public sealed record AssetInfo(Sprite? battleSImage, Sprite? battleBImage, Sprite? fiveElementsBGImage);
