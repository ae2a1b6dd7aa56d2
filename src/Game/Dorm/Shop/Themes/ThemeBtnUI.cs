namespace Kelto.DormScene;

/// <summary>A theme as a toy room. In the shop a ribbon tells what is special about it.</summary>
public sealed class ThemeBtnUI : Component
{
    [Authored] public Toggle mainButton = null!;
    [Authored] public Image iconImage = null!;
    [Authored] public Text nameText = null!;
    [Authored] public SceneObject newThemeGO = null!, discountThemeGO = null!, limitedThemeGO = null!;

    readonly Latest picture = new();

    public int ThemeID { get; private set; }

    public bool IsSelected => mainButton.IsOn;

    /// <param name="btnAction">Told whether it is chosen now.</param>
    public void SetupUI(FurnitureThemePreset preset, Action<bool> btnAction) => SetupUI(preset, [], btnAction);

    /// <param name="commodityList">What the shop has of it.</param>
    public void SetupUI(FurnitureThemePreset preset, List<FurnitureShopPreset> commodityList, Action<bool> btnAction)
    {
        (Object.Name, ThemeID, nameText.Value, mainButton.Changed) = (preset.name, preset.ID, preset.name, btnAction);
        var tab = GetTab(commodityList);
        (newThemeGO.ActiveSelf, discountThemeGO.ActiveSelf, limitedThemeGO.ActiveSelf) = (tab == ShopTabType.New, tab == ShopTabType.Sale, tab == ShopTabType.Period);
        picture.Take(preset.LoadThemeIcon(2), sprite => iconImage.Sprite = sprite).Forget();
    }

    public void Selected(bool isSelected) => mainButton.SetQuietly(isSelected);

    /// <summary>A sale comes before all else. Otherwise it is what the last article says that is new or leaves soon.</summary>
    static ShopTabType GetTab(List<FurnitureShopPreset> commodityList)
    {
        var tabs = commodityList.ConvertAll(static article => article.tab);
        return tabs.Contains(ShopTabType.Sale) ? ShopTabType.Sale : tabs.FindLast(static tab => tab is ShopTabType.Period or ShopTabType.New);
    }
}
