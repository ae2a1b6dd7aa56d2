/*
 * Passes calls for the accessory box on to accessoryInfoBoxUI, so that other screens can use it
 * through SystemUI. ShowAccessoryInfoBox fills the box, fades it in and registers the areas where
 * a tap does not close it. The Setup methods each switch on one button and give it an action.
 */
using Kelto.MainScene;

namespace Kelto;

public sealed partial class SystemUI
{
    const float BoxFadeSeconds = 0.3f;

    [Authored] public AccessoryInfoBoxUI accessoryInfoBoxUI = null!;

    /// <summary>Shows an accessory, and beside it the accessory that it would replace. A tap elsewhere closes the box.</summary>
    public void ShowAccessoryInfoBox(Accessory accessory, AccessoryInfoBoxUI.InfoBoxMode mode, long sbID = 0, Accessory? oriAccessory = null, Action? closeAction = null)
    {
        accessoryInfoBoxUI.SetupUI(accessory, mode, sbID, oriAccessory, closeAction);
        accessoryInfoBoxUI.Show(true, BoxFadeSeconds);
        // The second area counts as inside only when there is an accessory to compare. Otherwise a
        // tap there closes the box.
        List<RectTransform> inside = [accessoryInfoBoxUI.MainUIRect];
        if (oriAccessory is not null) inside.Add(accessoryInfoBoxUI.SubUIRect);
        GameManager.GetInstance()?.UISystem.RegisterCloseDetect(UICamera, inside, HideAccessoryInfoBox, OthersUI.IsHelpActive);
    }

    public void HideAccessoryInfoBox() => accessoryInfoBoxUI.Hide(true, BoxFadeSeconds);

    public void SetupEquipAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupEquipButton(true, action);

    public void SetupExchangeAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupExchangeButton(true, action);

    public void SetupDismantlingAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupDismantlingButton(true, action);

    public void SetupUnequipAccessoryBtn(Action action) => accessoryInfoBoxUI.SetupUnequipButton(true, action);

    public long GetAccessoryInfoBoxCurrentID() => accessoryInfoBoxUI.CurAccessoryID;
}
