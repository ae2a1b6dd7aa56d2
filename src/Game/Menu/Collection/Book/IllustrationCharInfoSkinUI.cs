namespace Kelto.MainScene;

/// <summary>Lists the companion's skins. The companion wears the selected skin until the player leaves the page.</summary>
public sealed class IllustrationCharInfoSkinUI : IllustrationInfoPage
{
    [Authored] public IllustrationSkinCardUI skinCard = null!;
    [Authored] public Text title = null!, content = null!;

    Rows<IllustrationSkinCardUI>? cards;

    public override void Leave()
    {
        Book.SetCGModelBack();
        base.Leave();
    }

    protected override void RefreshUI()
    {
        cards ??= new Rows<IllustrationSkinCardUI>(skinCard);
        cards.Clear();
        foreach (var skin in (SkinPreset?[])[null, .. SkinPreset.Instance.FindAll(Book.curSBPreset!.ID)])
            cards.Add().SetupUI(Book.curSBPreset, skin, skin is null || User.ItemNetwork.OwnedSkins.Contains(skin.ID), IsSold(skin), () => Select(skin));
        Select(Book.curSkinPreset);
    }

    void Select(SkinPreset? skin)
    {
        for (var i = 0; i < cards!.Count; i++) cards[i].SetSelected(cards[i].Skin == skin);
        (title.Value, content.Value) = skin is null ? (IllustrationSkinCardUI.FirstOutfit, Book.curSBPreset!.skinIntroduction) : (skin.skinName, skin.introduction);
        Book.PreviewSkin(skin);
    }

    static bool IsSold(SkinPreset? skin) => skin is not null && Array.Exists(ShopPreset.Instance.Datas, article
        => article.form == SpoilType.Item && ItemsPreset.Instance.Find(article.contentID) is { type: SpoilType.Skin } item && item.correspondingID == skin.ID);
}
