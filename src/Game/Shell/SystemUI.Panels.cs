/*
 * Opens and fills the shared panels for rewards, accessories, resources and screen flashes, mostly
 * by passing calls on to their controls. Initialize prepares these controls and has to come first.
 * Rewards and new units go through Reveal, which chains them in one task, so that each waits until
 * the one before is closed. PreLoadSpoilSBData and ShowSpoilUI work on the same spoilUIControl at
 * once, without that queue.
 */
using Kelto.MainScene;
using Kelto.Networking;
using Kelto.ShopScene;

namespace Kelto;

public sealed partial class SystemUI
{
    const float BoxFadeSeconds = 0.3f;

    [Authored] public ScreenEffectManager m_ScreenEffectManager = null!;
    [Authored] public ItemInfoBoxUIControl itemInfoBoxUIControl = null!;
    [Authored] public AccessoryInfoBoxUI accessoryInfoBoxUI = null!;
    [Authored] public DismantlingCheckUI dismantlingCheckUI = null!;
    [Authored] public SpoilUIControl spoilUIControl = null!;
    [Authored] public UseItemSpaUI useItemSpaUI = null!;
    [Authored] public ResourcesUIControl m_resourcesUIControl = null!;

    /// <summary>
    /// End of the queue: the task of the reveal that was requested last. It begins as completed, so
    /// the first reveal does not wait.
    /// </summary>
    Task reveals = Task.CompletedTask;

    /// <summary>Prepares the panels, once. The dialogs work before.</summary>
    public void Initialize()
    {
        // The flag is set only after the last panel, so a call that fails halfway can be repeated
        // and then prepares all panels again.
        if (hasInit) return;
        itemInfoBoxUIControl.Initialize(null, null);
        m_resourcesUIControl.Initialize(null, null);
        accessoryInfoBoxUI.Initialize(null, null);
        dismantlingCheckUI.Initialize(null, null);
        spoilUIControl.Initialize(null, null);
        useItemSpaUI.InitUI();
        m_ScreenEffectManager.Initialize();
        hasInit = true;
    }

    /// <summary>Reveals rewards.</summary>
    public void OpenSpoilUI(List<Spoil> dropList, Action? callBackFunction, SpoilUI.SpoilGetType spoilGetType)
    {
        // Whether units are revealed was said of these rewards, and others may have their turn before.
        var hasUnits = spoilUIControl.spoilUIView.isNeedCharacterAnimation;
        // The flag is shared by all reveals. It is read and cleared here, then set again when this
        // reveal has its turn, so that one still waiting in the queue does not pick it up.
        SetNeedCharacterAnimationBool(false);
        Reveal(() =>
        {
            SetNeedCharacterAnimationBool(hasUnits);
            return spoilUIControl.SetSpoilData(dropList, spoilGetType);
        }, callBackFunction);
    }

    /// <summary>Reveals new units.</summary>
    public void OpenSpoilUIOnlySabrel(Sabrel[] sbs, bool i_isWorkshop, Action? callBackFunction) => Reveal(() =>
    {
        // Runs only at its turn, because setting the data earlier would change the control while
        // another reveal is still using it.
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        return Task.CompletedTask;
    }, callBackFunction);

    /// <summary>Fetches what the reveal of new units will show.</summary>
    public void PreLoadSpoilSBData(Sabrel[] sbs, bool i_isWorkshop, Action? doneAction)
    {
        spoilUIControl.SetSpoilDataOnlySabrel(sbs, i_isWorkshop);
        spoilUIControl.PreLoadSpoilSBData(doneAction);
    }

    public void PreLoadSpoilSBData(Sabrel sb, bool i_isWorkshop, Action? doneAction) => PreLoadSpoilSBData([sb], i_isWorkshop, doneAction);

    public void ShowSpoilUI(Action? doneAction) => spoilUIControl.ShowSpoilUI(doneAction);

    public void SetNeedCharacterAnimationBool(bool __isNeed) => spoilUIControl.SetNeedCharacterAnimationBool(__isNeed);

    /// <summary>Shows an accessory, beside another one where it is compared. A tap elsewhere closes it.</summary>
    public void ShowAccessoryInfoBox(Accessory accessory, AccessoryInfoBoxUI.InfoBoxMode mode, long sbID = 0, Accessory? oriAccessory = null, Action? closeAction = null)
    {
        accessoryInfoBoxUI.SetupUI(accessory, mode, sbID, oriAccessory, closeAction);
        accessoryInfoBoxUI.Show(true, BoxFadeSeconds);
        List<RectTransform> inside = [accessoryInfoBoxUI.MainUIRect];
        // A tap on the second box counts as inside only during a comparison.
        if (oriAccessory is not null) inside.Add(accessoryInfoBoxUI.SubUIRect);
        GameManager.GetInstance()?.UISystem.RegisterCloseDetect(UICamera, inside, () =>
        {
            // The box stays open while the help is active, even if the tap is outside.
            if (!OthersUI.IsHelpActive()) HideAccessoryInfoBox();
        });
    }

    public void HideAccessoryInfoBox() => accessoryInfoBoxUI.Hide(true, BoxFadeSeconds);

    public void SetupEquipAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupEquipButton(true, action);

    public void SetupExchangeAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupExchangeButton(true, action);

    public void SetupDismantlingAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupDismantlingButton(true, action);

    public void SetupUnequipAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupUnequipButton(true, action);

    public long GetAccessoryInfoBoxCurrentID() => accessoryInfoBoxUI.CurAccessoryID;

    public void FlashScreen(Color i_color) => m_ScreenEffectManager.FlashScreen(i_color);

    public void HideResourcesUI() => m_resourcesUIControl.HideResourcesUI();

    /// <summary>What comes in while something else is revealed waits for its turn.</summary>
    void Reveal(Func<Task> prepare, Action? closed)
    {
        reveals = Follow(reveals);
        reveals.Forget();

        async Task Follow(Task earlier)
        {
            // An earlier reveal that failed must not block this one, so its exception is not
            // thrown again here.
            await earlier.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
            await prepare();
            var seen = new TaskCompletionSource();
            // Closing ends the wait first and then runs the caller's action, which may be null.
            // ShowSpoilUI has to call back exactly once: without a call the later reveals wait
            // forever, and a second SetResult throws.
            ShowSpoilUI(seen.SetResult + closed);
            await seen.Task;
        }
    }
}
