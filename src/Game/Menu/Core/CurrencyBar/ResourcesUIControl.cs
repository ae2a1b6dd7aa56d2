using Kelto.Networking;

namespace Kelto.ShopScene;

/// <summary>
/// The bar that shows the player's currencies above the menus. Each screen clears the bar, adds its currencies and opens the bar.
/// The amounts are updated when the bar is opened, and by <see cref="RefreshInfo"/>.
/// </summary>
public sealed class ResourcesUIControl : UIControl, ISystemPanel
{
    /// <summary>
    /// Item IDs of the rise stones, in the order in which <see cref="RiseStoneUIDialog"/> lists them. Rise stones are materials for reforming units, with one
    /// kind for each element.
    /// </summary>
    static readonly int[] riseStoneIDs = [2502, 2503, 2501, 2505, 2504];

    [Authored] public ResourcesUI resourcesUIView = null!;
    [Authored] public CrystalInfoUI crystalInfoUIView = null!;
    [Authored] public RiseStoneUIDialog riseStoneUIView = null!;

    /// <summary>Functions that create the counters of the bar, by the type and ID of the currency or item. They are in the order of the counters.</summary>
    readonly OrderedDictionary<(SpoilType, int), Action> m_resourceEntryDict = [];
    int fillVersion, hiderCount;
    bool isOpen;

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        ShowUIObserver.Register(OpenResourcesUI);
        HideUIObserver.Register(HideResourcesUI);
        GameManager.GetInstance()?.SceneLeaving += RemoveAllResourceObjs;
        GameManager.GetInstance()?.SessionEnding += HideResourcesUI;
        resourcesUIView.Initialize(resourcesUIView.Object, this);
        crystalInfoUIView.Initialize(crystalInfoUIView.Object, this);
        crystalInfoUIView.SetBuyButtonAction(() =>
        {
            crystalInfoUIView.Hide(false);
            ButtonFunctionTools.OpenShopUI();
        });
    }

    /// <summary>Adds a counter for a currency or an item to the bar. The counter appears as soon as its icon is loaded.</summary>
    /// <param name="i_tutorialAccessType">The function that must be unlocked before the player can use the plus button.</param>
    /// <param name="i_clickPlusButtonAction">Action of the plus button. Null hides the button.</param>
    public async Task AddResourceObj(SpoilType i_type, int i_itemId, TutorialAccessType i_tutorialAccessType, Action? i_clickButtonAction, Action? i_clickPlusButtonAction)
    {
        if (i_type == SpoilType.Item && riseStoneIDs.Contains(i_itemId))
        {
            SetCounter((i_type, i_itemId), () => resourcesUIView.AddRiseStoneObj(RefreshSoulStoneInfoUI));
            return;
        }
        if (i_type == SpoilType.Currency && i_itemId == (int)Currency.Crystal_Paid) i_itemId = (int)Currency.Crystal;
        if (i_type == SpoilType.Currency && i_itemId == (int)Currency.Crystal) i_tutorialAccessType = TutorialAccessType.ResourcesPlus_Crystal;

        var version = fillVersion;
        // Reserve the position of the counter now, because its icon may load slowly.
        m_resourceEntryDict.TryAdd((i_type, i_itemId), static () => { });
        var icon = await GetIcon(i_type, i_itemId);
        // Another screen may have filled the bar while the icon was loading.
        if (version != fillVersion) return;
        SetCounter((i_type, i_itemId), () =>
        {
            var counter = resourcesUIView.AddResourceObj(icon, PresetTools.GetOwnedQuantity(i_type, i_itemId), i_clickButtonAction, i_clickPlusButtonAction);
            if (i_tutorialAccessType != TutorialAccessType.Null)
                TutorialControlManager.Instance?.AccessControl.InitBlocker(i_tutorialAccessType, counter.m_plusButton.Object, counter.m_plusButton.Get<Image>()!);
        });
    }

    public void RemoveAllResourceObjs()
    {
        fillVersion++;
        m_resourceEntryDict.Clear();
        resourcesUIView.RemoveAllResourceObjs();
    }

    /// <summary>Updates the amounts of all counters in the bar.</summary>
    public void RefreshInfo()
    {
        resourcesUIView.RemoveAllResourceObjs();
        foreach (var make in m_resourceEntryDict.Values) make();
    }

    /// <summary>Shows the bar. If a <see cref="CurrencyBarHider"/> hides the bar now, it appears when the last such object is closed.</summary>
    public void OpenResourcesUI()
    {
        isOpen = true;
        if (hiderCount == 0) resourcesUIView.Show(false);
    }

    public void HideResourcesUI()
    {
        isOpen = false;
        HideViews();
    }

    /// <summary>True while any <see cref="CurrencyBarHider"/> hides the bar.</summary>
    public bool HasHider => hiderCount > 0;

    /// <summary>Hides the bar while the calling <see cref="CurrencyBarHider"/> is visible.</summary>
    public void AddHider()
    {
        hiderCount++;
        HideViews();
    }

    public void RemoveHider()
    {
        // If the game quits while the bar is hidden, the player's data is already removed. The amounts cannot be updated then.
        if (--hiderCount > 0 || !isOpen || !UserNetwork.GetInstance().Exists()) return;
        RefreshInfo();
        resourcesUIView.Show(false);
    }

    public void OpenCrystalInfoUI()
    {
        RefreshCrystalInfoUI();
        var buy = crystalInfoUIView.buyButton;
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.ResourcesPlus_Crystal, buy.Object, buy.Get<Image>()!);
        crystalInfoUIView.Show(false);
    }

    public void RefreshCrystalInfoUI() => crystalInfoUIView.SetInfo(User.Player.Crystal_Paid, User.Player.Crystal, User.Player.Crystal_Total);

    public void RefreshSoulStoneInfoUI() => riseStoneUIView.Open([.. riseStoneIDs.Select(id => $"{User.ItemNetwork.GetItemQuantity(id)}")], null);

    public override void EnableInteractable(bool enable)
    {
        resourcesUIView.EnableInteractable(enable);
        crystalInfoUIView.EnableInteractable(enable);
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
        resourcesUIView.EnableBlocksRaycasts(enable);
        crystalInfoUIView.EnableBlocksRaycasts(enable);
    }

    static async Task<Sprite?> GetIcon(SpoilType type, int id)
        => type == SpoilType.Currency ? GameManager.GetInstance()!.UISystem.GetCurrencySprite((Currency)id) : await ItemsPreset.Instance.GetIconSprite(id);

    void HideViews()
    {
        resourcesUIView.Hide(false);
        crystalInfoUIView.Hide(false);
        riseStoneUIView.Close();
    }

    void SetCounter((SpoilType, int) key, Action make)
    {
        m_resourceEntryDict[key] = make;
        RefreshInfo();
    }
}
