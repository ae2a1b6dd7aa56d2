using System.Collections;
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>
/// Shows a banner for each draw of random units in the workshop, and for each event map, that is open for a limited time. If the time is over when the player
/// taps a banner, a message says so, and the banner disappears.
/// </summary>
public sealed class BannerButtonUIControl : UIControl
{
    [Authored] public BannerButtonUI m_bannerButtonUI = null!;

    /// <summary>Scroll views with the banners: <c>eventGachaUI</c> for draws of random units in the workshop, <c>eventMapUI</c> for event maps.</summary>
    [Authored] public ScrollView eventGachaUI = null!, eventMapUI = null!;
    [Authored] public ShortcutButton eventGachaPrefab = null!, eventMapPrefab = null!;

    /// <summary>Time after a tap during which the banner takes no other tap, in seconds.</summary>
    [Authored] public float ButtonReactivateDelay = 1;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        await SetEventGachaButtonAsync();
        await SetEventMapButtonAsync();
    }

    public async Task SetEventGachaButtonAsync()
    {
        foreach (var (i, row) in ForgingTypePreset.Instance.Datas.Index())
            await AddDraw($"eventGacha_Forging{i}", new ForgingTypeData(row), eGachaType.eForging);
        foreach (var (i, row) in SeikoTypePreset.Instance.Datas.Index())
            await AddDraw($"eventGacha_Seiko{i}", new ForgingTypeData(row), eGachaType.eSeiko);
        UpdatePages(eventGachaUI);

        async Task AddDraw(string name, ForgingTypeData draw, eGachaType family)
        {
            if (draw is not { IsOpen: true, bannerImage: not "" }) return;
            var banner = await AddBanner(eventGachaPrefab, eventGachaUI, name, draw.bannerImage, draw.name, TutorialAccessType.WorkshopFunctionButton);
            banner.SetButtonAction(() => Open(banner, draw.RecheckIsOpen(), () => ButtonFunctionTools.OpenWorkshopUI(new ForgingEventArgs(draw.id, family))));
        }
    }

    public async Task SetEventMapButtonAsync()
    {
        foreach (var (i, row) in EventBannerPreset.Instance.Datas.Index())
        {
            var data = new EventBannerData(row);
            if (data is not { IsOpen: true, BannerImage: not "" }) continue;
            var banner = await AddBanner(eventMapPrefab, eventMapUI, $"eventMap{i}", data.BannerImage, MapPreset.Instance.Find(data.MapID)?.name ?? "", MapDataClass.GetRequiredAccess(data.MapType));
            banner.SetButtonAction(() => Open(banner, data.RecheckIsOpen(), () => OpenMap(data)));
        }
        UpdatePages(eventMapUI);
    }

    public override void EnableInteractable(bool enable) => m_bannerButtonUI.EnableBlocksRaycasts(enable);

    public override void EnableBlocksRaycasts(bool enable) => m_bannerButtonUI.EnableBlocksRaycasts(enable);

    protected override void OnStarted() => MainManager.GetInstance()!.bannerButtonUIControl = this;

    /// <summary>Adds a banner to a scroll view and loads its picture.</summary>
    /// <param name="requiredAccess">The function that must be unlocked before the player can use the banner; null if it is always available.</param>
    static async Task<ShortcutButton> AddBanner(ShortcutButton template, ScrollView scrollView, string name, string picture, string title, TutorialAccessType? requiredAccess)
    {
        var banner = template.Object.Copy(scrollView.Content.Object).Get<ShortcutButton>()!;
        banner.Object.Name = name;
        banner.SetDisplayName(title);
        banner.Object.ActiveSelf = true;
        banner.image.Sprite = await AddressableTools.LoadAssetSpriteAsync(picture);
        if (requiredAccess is { } type) TutorialControlManager.Instance?.AccessControl.InitBlocker(type, banner.Object, banner.image);
        return banner;
    }

    /// <summary>Scrolls to the first banner. If no banner is visible, the whole scroll view is hidden.</summary>
    static void UpdatePages(ScrollView scrollView)
    {
        scrollView.Object.ActiveSelf = scrollView.Content.Children.Any(banner => banner.Object.ActiveSelf);
        scrollView.Get<ScrollRectAdjustSlider>()!.Init();
    }

    void Open(ShortcutButton banner, bool isOpen, Action open)
    {
        if (isOpen) open();
        else
        {
            SystemUI.GetInstance()?.OpenDialogMini(Tools.GetSystemText(SystemText.StageNotOpen));
            banner.Object.ActiveSelf = false;
            UpdatePages(banner.GetAbove<ScrollView>()!);
        }
        banner.button.Interactable = false;
        this.StartRoutine(EnableButtonAfterDelay(banner.button, ButtonReactivateDelay));
    }

    static void OpenMap(EventBannerData data)
    {
        if (ButtonFunctionTools.IsOpen("MapSelectUIScene"))
            MainManager.GetInstance()!.OpenUI(MapUIControl.GetInstance(), new StageChooseUIEventArgs(data.MapID, data.MapType));
    }

    static IEnumerator EnableButtonAfterDelay(Button button, float seconds)
    {
        yield return Wait.Seconds(seconds);
        button.Interactable = true;
    }
}
