/*
 * Builds one card per skin, with the default skin first as null, and previews the chosen one on
 * the shared character screen. Showing the page and tapping a card both end in Select, which
 * updates highlight, texts and preview together.
 */
namespace Kelto.MainScene;

/// <summary>Lists the companion's skins. The companion wears the selected skin until the player leaves the page.</summary>
public sealed class IllustrationCharInfoSkinUI : IllustrationInfoPage
{
    [Authored] public IllustrationSkinCardUI skinCard = null!;
    [Authored] public Text title = null!, content = null!;

    Rows<IllustrationSkinCardUI>? cards;

    public override void Close()
    {
        // Closing also happens for pages that were not open, even for an enemy; the skin is then
        // already null and PreviewSkin returns at once.
        CharacterInfo.SetCGModelBack();
        base.Close();
    }

    protected override void RefreshUI()
    {
        cards ??= new Rows<IllustrationSkinCardUI>(skinCard);
        cards.Clear();
        foreach (var skin in (SkinPreset?[])[null, .. SkinPreset.Instance.FindAll(CharacterInfo.curSBPreset!.ID)])
            cards.Add().SetupUI(CharacterInfo.curSBPreset, skin, skin is null || User.ItemNetwork.OwnedSkins.Contains(skin.ID), IsSold(skin), () => Select(skin));
        Select(CharacterInfo.curSkinPreset);
    }

    void Select(SkinPreset? skin)
    {
        for (var i = 0; i < cards!.Count; i++) cards[i].SetSelected(cards[i].Skin == skin);
        (title.Value, content.Value) = skin is null ? (IllustrationSkinCardUI.DefaultSkinName, CharacterInfo.curSBPreset!.skinIntroduction) : (skin.skinName, skin.introduction);
        CharacterInfo.PreviewSkin(skin);
    }

    /// <summary>
    /// A shop entry names an item, not a skin, so the match goes through that item's
    /// correspondingID.
    /// </summary>
    static bool IsSold(SkinPreset? skin) => skin is not null && Array.Exists(ShopPreset.Instance.Datas, shopItem
        => shopItem.form == SpoilType.Item && ItemsPreset.Instance.Find(shopItem.contentID) is { type: SpoilType.Skin } item && item.correspondingID == skin.ID);
}
