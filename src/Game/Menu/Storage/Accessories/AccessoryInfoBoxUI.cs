using Kelto.MainScene;

namespace Kelto;

/// <summary>Shows the details of an accessory, or compares it with the accessory that it would replace.</summary>
public sealed partial class AccessoryInfoBoxUI : UIView<UIControl>, ISystemPanel
{
    /// <summary>Notified when the box closes for any reason.</summary>
    public readonly ActionObserver Closed = new();

    /// <summary>Notified with the ID of an accessory that the player has locked or unlocked in the box.</summary>
    public readonly ActionObserver<long> LockChanged = new();

    [Authored] public RectTransform MainUIRect = null!, SubUIRect = null!;
    [Authored] public InfoBoxBasicUI infoBox_Main = null!, infoBox_Sub = null!;
    [Authored] public Text infoTipText = null!;
    [Authored] public Button equipBtn = null!, exchangeBtn = null!, strengthenBtn = null!, dismantlingBtn = null!, unequipBtn = null!, closeBtn = null!, lockBtn = null!;
    [Authored] public Image lockImage = null!;

    /// <summary>Icons for an unlocked and a locked accessory, in this order.</summary>
    [Authored] public Sprite[] lockSprites = null!;

    Accessory? curAccessory;
    InfoBoxMode curMode;

    public enum InfoBoxMode
    {
        Dismantling, Equip, Exchange, Strengthen,
    }

    public long CurAccessoryID => curAccessory?.ID ?? 0;

    static AccessoryNetwork Accessories => User.AccessoryNetwork;

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        lockBtn.Clicked = () => LockAccessory(CurAccessoryID).Forget();
        strengthenBtn.Clicked = OpenStrengthenUI;
        Hide(false);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        GameManager.GetInstance()?.UISystem.UnregisterCloseDetect(MainUIRect);
        Closed.Notify();
    }

    /// <param name="sbID">The unit for which the accessory is shown; 0 for none.</param>
    /// <param name="oriAccessory">The accessory that would be replaced; null shows no comparison.</param>
    /// <param name="completedAction">Runs when the player taps the close button.</param>
    public void SetupUI(Accessory accessory, InfoBoxMode mode, long sbID, Accessory? oriAccessory, Action? completedAction)
    {
        (curAccessory, curMode) = (accessory, mode);
        closeBtn.Clicked = () =>
        {
            completedAction?.Invoke();
            Hide(true);
        };
        infoBox_Main.SetupUI(accessory, sbID);
        SubUIRect.Object.ActiveSelf = oriAccessory is not null;
        if (oriAccessory is not null) infoBox_Sub.SetupUI(oriAccessory, sbID);
        infoTipText.Value = AccessoryPreset.Instance.DictID[accessory.PresetID].tip;
        HandleInfoBoxButton(mode);
        ShowLock();
    }

    // Call these methods before SetupUI, which hides the buttons that do not fit its mode.

    public void SetupEquipButton(bool isShown, Action action) => Setup(equipBtn, isShown, action);

    public void SetupExchangeButton(bool isShown, Action action) => Setup(exchangeBtn, isShown, action);

    public void SetupDismantlingButton(bool isShown, Action action) => Setup(dismantlingBtn, isShown, action);

    public void SetupUnequipButton(bool isShown, Action action) => Setup(unequipBtn, isShown, action);

    static void Setup(Button button, bool isShown, Action action)
    {
        button.Object.ActiveSelf = isShown;
        button.Clicked = action;
    }

    void HandleInfoBoxButton(InfoBoxMode mode)
    {
        equipBtn.Object.ActiveSelf &= mode == InfoBoxMode.Equip;
        exchangeBtn.Object.ActiveSelf &= mode == InfoBoxMode.Exchange;
        unequipBtn.Object.ActiveSelf &= mode == InfoBoxMode.Exchange;
        strengthenBtn.Object.ActiveSelf = mode is InfoBoxMode.Dismantling or InfoBoxMode.Exchange && CanStrengthen;
    }

    /// <summary>True if the strengthening screen is loaded. <c>Menu/Workshop</c> implements this property and the next method.</summary>
    private partial bool CanStrengthen { get; }

    /// <summary>Closes the box and opens the strengthening screen.</summary>
    partial void OpenStrengthenUI();

    /// <summary>Shows whether the accessory is locked. The button to dismantle it is hidden while it is locked or equipped.</summary>
    void ShowLock()
    {
        lockImage.Sprite = lockSprites[curAccessory!.Lock ? 1 : 0];
        dismantlingBtn.Object.ActiveSelf = curMode == InfoBoxMode.Dismantling && curAccessory is { SabrelID: 0, Lock: false };
    }

    async Task LockAccessory(long id)
    {
        if (!Accessories.AccessoryDict.ContainsKey(id)) Hide(true);
        else if (await LoadUI.Cover(() => Accessories.ChangeAccessoryLockState([id])))
        {
            if (id == CurAccessoryID)
            {
                curAccessory = Accessories.AccessoryDict[id];
                ShowLock();
            }
            await LockChanged.Notify(id);
        }
    }
}
