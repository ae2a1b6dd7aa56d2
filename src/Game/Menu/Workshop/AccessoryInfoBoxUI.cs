/*
 * Shows the details of one accessory, with a second box for the one it would replace, and offers
 * buttons that depend on the mode. A caller first sets up the action buttons, then calls SetupUI,
 * which fills the boxes and hides the buttons that do not fit the mode; showing the view is a
 * separate step. The current accessory is kept for the lock and strengthen buttons. Whatever
 * closes the box goes through Hide, which notifies Closed.
 */
using Kelto.MainScene;

namespace Kelto;

/// <summary>Tells of an accessory, beside whatever it was seen in, or compares it with the one that it would replace.</summary>
public sealed class AccessoryInfoBoxUI : UIView<TopMainUIControl>, ISystemPanel
{
    /// <summary>What has ended, however it was closed.</summary>
    public readonly ActionObserver Closed = new();

    [Authored] public RectTransform MainUIRect = null!, SubUIRect = null!;
    [Authored] public InfoBoxBasicUI infoBox_Main = null!, infoBox_Sub = null!;
    [Authored] public Text infoTipText = null!;
    [Authored] public Button equipBtn = null!, exchangeBtn = null!, strengthenBtn = null!, dismantlingBtn = null!, unequipBtn = null!, closeBtn = null!, lockBtn = null!;
    [Authored] public Image lockImage = null!;

    /// <summary>Open and locked.</summary>
    [Authored] public Sprite[] lockSprites = null!;

    Accessory? curAccessory;

    public enum InfoBoxMode
    {
        Dismantling, Equip, Exchange, Strengthen,
    }

    /// <summary>
    /// 0 until the first SetupUI. Hiding does not clear it.
    /// </summary>
    public long CurAccessoryID => curAccessory?.ID ?? 0;

    static AccessoryNetwork Accessories => User.AccessoryNetwork;

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? setRootUI, TopMainUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        // The ID is read at the tap, so one handler serves whichever accessory is shown.
        lockBtn.Clicked = () => LockAccessory(CurAccessoryID).Forget();
        strengthenBtn.Clicked = OpenStrengthenUI;
        Hide(false);
    }

    /// <summary>
    /// Initialize hides the box too, so Closed is also notified once at that point.
    /// </summary>
    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        GameManager.GetInstance()?.UISystem.UnregisterCloseDetect(MainUIRect);
        Closed.Notify();
    }

    /// <param name="sbID">The unit for whom it is shown; 0 for none.</param>
    /// <param name="oriAccessory">The one that it would replace.</param>
    /// <param name="completedAction">Runs when the player closes it by its button.</param>
    public void SetupUI(Accessory accessory, InfoBoxMode mode, long sbID, Accessory? oriAccessory, Action? completedAction)
    {
        curAccessory = accessory;
        // The caller's action runs before Hide, and so before Closed is notified. Other ways of
        // closing skip it.
        closeBtn.Clicked = () =>
        {
            completedAction?.Invoke();
            Hide(true);
        };
        infoBox_Main.SetupUI(accessory, sbID);
        SubUIRect.Object.ActiveSelf = oriAccessory is not null;
        if (oriAccessory is not null) infoBox_Sub.SetupUI(oriAccessory, sbID);
        infoTipText.Value = AccessoryPreset.Instance.DictID[accessory.PresetID].tip;
        SetupLockSprite(accessory.Lock);
        HandleInfoBoxButton(mode);
    }

    // What it can be used for has to be said before it is shown.

    public void SetupEquipButton(bool isShown, Action action) => Setup(equipBtn, isShown, action);

    public void SetupExchangeButton(bool isShown, Action action) => Setup(exchangeBtn, isShown, action);

    public void SetupDismantlingButton(bool isShown, Action action) => Setup(dismantlingBtn, isShown, action);

    public void SetupUnequipButton(bool isShown, Action action) => Setup(unequipBtn, isShown, action);

    static void Setup(Button button, bool isShown, Action action)
    {
        button.Object.ActiveSelf = isShown;
        button.Clicked = action;
    }

    /// <summary>
    /// The &amp;= can only hide a button, never show one. An exchange button set up as shown stays
    /// in Exchange mode and vanishes in Equip mode, and then remains hidden until
    /// SetupExchangeButton is called again. That is why the buttons must be set up before each
    /// SetupUI.
    /// </summary>
    void HandleInfoBoxButton(InfoBoxMode mode)
    {
        // False for an accessory that a unit wears, for a locked one, and for null; such an
        // accessory gets no dismantling button.
        var isFree = curAccessory is { SabrelID: 0, Lock: false };
        equipBtn.Object.ActiveSelf &= mode == InfoBoxMode.Equip;
        exchangeBtn.Object.ActiveSelf &= mode == InfoBoxMode.Exchange;
        unequipBtn.Object.ActiveSelf &= mode == InfoBoxMode.Exchange;
        dismantlingBtn.Object.ActiveSelf &= mode == InfoBoxMode.Dismantling && isFree;
        // Assigned outright, as no caller sets this button up. The "or" belongs to the pattern, so
        // the null test applies to both modes.
        strengthenBtn.Object.ActiveSelf = mode is InfoBoxMode.Dismantling or InfoBoxMode.Exchange && AccessoryStrengthenUIControl.GetInstance() is not null;
    }

    void OpenStrengthenUI()
    {
        Hide(false);
        AccessoryStrengthenUIControl.Open(CurAccessoryID);
    }

    void SetupLockSprite(bool isLocked) => lockImage.Sprite = lockSprites[isLocked ? 1 : 0];

    async Task LockAccessory(long id)
    {
        // An accessory that has left the dictionary closes the box. After the request, the box may
        // already show another accessory, so the icon changes only if the ID still matches, and it
        // takes the state from the dictionary instead of flipping the old one.
        if (!Accessories.AccessoryDict.ContainsKey(id)) Hide(true);
        else if (await LoadUI.Cover(() => Accessories.ChangeAccessoryLockState([id])) && id == CurAccessoryID) SetupLockSprite(Accessories.AccessoryDict[id].Lock);
    }
}
