namespace Kelto.BattleScene;

/// <summary>The pictures of somebody in a battle.</summary>
/// <param name="fiveElementsBGImage">What stands behind the large one.</param>
/// <param name="battleBImageRight">The large one for who stands at the left. Who has none is mirrored.</param>
public sealed record AssetInfo(Sprite? battleSImage, Sprite? battleBImage, Sprite? fiveElementsBGImage, Sprite? battleBImageRight);
