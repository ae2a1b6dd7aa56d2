namespace Kelto.DormScene;

/// <summary>Button for a theme. In the shop, a ribbon marks new, discounted and limited themes.</summary>
public sealed class ThemeBtnUI : Component
{
    [Authored] public Toggle mainButton = null!;
    [Authored] public Image iconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject newThemeGO = null!, discountThemeGO = null!, limitedThemeGO = null!;

    readonly LatestLoad picture = new();

    public int ThemeID { get; private set; }

    public bool IsSelected => mainButton.IsOn;

    /// <summary>Shows a theme without a ribbon.</summary>
    /// <param name="btnAction">Runs when the selection changes. Receives true if the theme is now selected.</param>
    public void SetupUI(FurnitureThemePreset preset, Action<bool> btnAction) => SetupUI(preset, [], btnAction);

    /// <summary>Shows a theme with the ribbon for its shop items.</summary>
    /// <param name="commodityList">All shop items of the theme.</param>
    public void SetupUI(FurnitureThemePreset preset, List<FurnitureShopPreset> commodityList, Action<bool> btnAction)
    {
        (Object.Name, ThemeID, nameText.Value, mainButton.Changed) = (preset.name, preset.ID, preset.name, btnAction);
        var tab = GetTab(commodityList);
        newThemeGO.ActiveSelf = tab == ShopTabType.New;
        discountThemeGO.ActiveSelf = tab == ShopTabType.Sale;
        limitedThemeGO.ActiveSelf = tab == ShopTabType.Period;
        picture.Run(preset.LoadThemeIcon(2), sprite => iconImage.Sprite = sprite).Forget();
    }

    public void Selected(bool isSelected) => mainButton.SetQuietly(isSelected);

    /// <summary>
    /// Returns the type of the ribbon. If an item of the theme is on sale, it is the ribbon for sales. If not, the last new or limited item decides.
    /// </summary>
    static ShopTabType GetTab(List<FurnitureShopPreset> commodityList)
    {
        var tabs = commodityList.ConvertAll(static shopItem => shopItem.tab);
        return tabs.Contains(ShopTabType.Sale) ? ShopTabType.Sale : tabs.FindLast(static tab => tab is ShopTabType.Period or ShopTabType.New);
    }
}
