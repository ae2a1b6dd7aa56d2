namespace Kelto;

[Preload("ch_soul_unuse", "ch_soul_used", "ch_soul_success", "ch_soul_gsuccess",
    "UI_0025_01_01", "UI_0025_01_02", "UI_0025_02_01", "UI_0025_02_02", "UI_0025_04_01", "UI_0025_04_02", "UI_0025_07_01", "UI_0025_07_02",
    "UI_0025_30_01", "UI_0025_30_02", "UI_0025_14_01", "UI_0025_14_02", "UI_0025_28_01", "UI_0025_28_02")]
public static class GrowthPictures
{
    extension(GameUISystem pictures)
    {
        /// <summary>
        /// Returns the icon of a reform option, for example "UI_0025_01_02". With "_off" at the end of the key, returns the icon for an option that is not
        /// selected.
        /// </summary>
        public Sprite? GetRefromSprite(string key) => pictures.GetCommonSprite(key.Replace("_02_off", "_01"));

        public Sprite? GetSoulStoneOutLineSprite(string _key) => pictures.GetCommonSprite(_key);

        public Sprite? GetSoulSuccessSprite(string _key) => pictures.GetCommonSprite(_key);
    }

    extension(IconUI icon)
    {
        /// <summary>Shows the icon of an item. A tap opens the item's description.</summary>
        public void ShowItem(ItemsPreset row, Sprite? picture) => icon.SetInfo(GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity),
            picture, "", _ => Dialogs.itemInfoBoxUIControl.ShowItemInfoBox(row));
    }
}
