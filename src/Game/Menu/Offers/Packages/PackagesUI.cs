/*
 * Builds the list of packages and passes taps on to the control, which opens the purchase window
 * or suggests the monthly card. CreateItems can be called repeatedly, for example after a
 * purchase, and then replaces all rows.
 */
namespace Kelto.MainScene;

/// <summary>List of all packages.</summary>
public sealed class PackagesUI : UIView<PackagesUIControl>
{
    [Authored] public PackageItemUI m_packageItemTemplate = null!;
    [Authored] public ScrollView m_scrollRect = null!;

    readonly LatestLoad pictures = new();
    Rows<PackageItemUI>? items;

    public override void Initialize(SceneObject? setRootUI, PackagesUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        m_scrollRect.Position = Vector2.One;
    }

    /// <summary>Updates the list. The task ends when the icons are loaded.</summary>
    public Task CreateItems()
    {
        // Packages whose content has no item preset are left out; the purchase window looks that
        // preset up by ID and needs it to exist.
        var packages = SpecialOfferTools.GetPackageShopPresets().FindAll(static row => ItemsPreset.Instance.Find(row.contentID) is not null);
        return pictures.Run(PresetTools.GetCollectedInfoList(packages.ConvertAll(static row => new IconInfoEntry(row.form, row.contentID))), infos =>
        {
            (items ??= new Rows<PackageItemUI>(m_packageItemTemplate)).Clear();
            // Pairs by position, so the icons must arrive in the order of the packages. The old
            // rows stay until then.
            foreach (var (package, info) in packages.Zip(infos))
                items.Add().SetInfo(package, info, () => uiControl.OnPurchase(package).Forget(), uiControl.SuggestMonthlyCard);
        });
    }
}
