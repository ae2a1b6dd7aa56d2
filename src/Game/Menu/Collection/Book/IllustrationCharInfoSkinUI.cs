namespace Kelto.MainScene;

/// <summary>Her outfits on a rail. She wears the one that is looked at, until one leaves.</summary>
public sealed class IllustrationCharInfoSkinUI : IllustrationInfoPage
{
    [Authored] public IllustrationSkinCardUI skinCard = null!;
    [Authored] public Text title = null!, content = null!;

    readonly Latest offers = new();
    Rows<IllustrationSkinCardUI>? cards;

    public override void Leave()
    {
        offers.Drop();
        Book.SetCGModelBack();
        base.Leave();
    }

    protected override void RefreshUI()
    {
        ShowCards([]);
        offers.Take(User.ShopNetwork.GetShopPresetFromServer(), shop => ShowCards([.. shop?.list.Select(SkinIn) ?? []])).Forget();
    }

    void ShowCards(HashSet<int> offered)
    {
        cards ??= new Rows<IllustrationSkinCardUI>(skinCard);
        cards.Clear();
        foreach (var skin in (SkinPreset?[])[null, .. SkinPreset.Instance.FindAll(Book.curSBPreset!.ID)])
            cards.Add().SetupUI(Book.curSBPreset, skin, skin is null || User.ItemNetwork.OwnedSkins.Contains(skin.ID), offered.Contains(skin?.ID ?? 0), () => Select(skin));
        Select(Book.curSkinPreset);
    }

    void Select(SkinPreset? skin)
    {
        for (var i = 0; i < cards!.Count; i++) cards[i].SetSelected(cards[i].Skin == skin);
        (title.Value, content.Value) = skin is null ? (IllustrationSkinCardUI.FirstOutfit, Book.curSBPreset!.skinIntroduction) : (skin.skinName, skin.introduction);
        Book.PreviewSkin(skin);
    }

    /// <summary>The outfit that an article is; 0 for all else.</summary>
    static int SkinIn(ShopPreset article)
        => article.form == SpoilType.Item && ItemsPreset.Instance.Find(article.contentID) is { type: SpoilType.Skin } item ? item.correspondingID : 0;
}
