namespace Kelto;

/// <summary>Preloads the sprites for the cards of units, and returns some of them.</summary>
[Preload("UI_0017_000_01", "UI_0017_001_01", "UI_0017_002_01", "UI_0017_003_01", "UI_0017_004_01",
    "UI_0018_001_01", "UI_0018_002_01", "UI_0018_003_01", "UI_0018_004_01", "UI_0018_001_02", "UI_0018_002_02", "UI_0018_003_02", "UI_0018_004_02",
    "party_empty", "recover_frame", "recover_chframe_2", "recover_chframe_3", "recover_chframe_4", "recover_chframe_5", "UI_0013_01_09", "UI_0013_01_10")]
public static class UnitPictures
{
    extension(GameUISystem pictures)
    {
        /// <summary>Returns the background of the status badge: blue for a unit in a team or dormitory, another colour for a unit on an errand.</summary>
        public Sprite? GetUsedStateSprite(bool bBlue) => pictures.GetCommonSprite(bBlue ? "UI_0013_01_10" : "UI_0013_01_09");

        public Sprite? GetSpaRatitySprite(int key) => pictures.GetCommonSprite($"recover_chframe_{key}");
    }
}
