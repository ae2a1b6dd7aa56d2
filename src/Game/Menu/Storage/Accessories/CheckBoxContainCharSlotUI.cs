/*
 * Asks a yes-or-no question about one unit. After Initialize, the caller fills the dialog with
 * SetupUI and sets the answers with SetupListener. Neither call makes the dialog visible, so the
 * caller must also show it.
 */
namespace Kelto.MainScene;

/// <summary>Confirmation dialog that shows the card of a unit.</summary>
public sealed class CheckBoxContainCharSlotUI : UIView<AccessoryListUIControl>
{
    [Authored] public Text titleText = null!, contentText = null!;
    [Authored] public CharacterSlot characterSlot = null!;
    [Authored] public PublicButton enterBtn = null!, cancelBtn = null!;

    public override void Initialize(SceneObject? setRootUI, AccessoryListUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        enterBtn.SetBtnText(Tools.GetSystemText(SystemText.YES));
        cancelBtn.SetBtnText(Tools.GetSystemText(SystemText.NO));
        Hide(false);
    }

    public void SetupUI(string title, string content, Sabrel unit)
    {
        (titleText.Value, contentText.Value) = (title, content);
        characterSlot.Init(unit).Forget();
    }

    public void SetupListener(Action? okAction, Action? closeAction)
    {
        // Close is first in the combined action, so the dialog is hidden before okAction runs.
        // With a null action, the button only closes.
        enterBtn.SetBtnListener(Close + okAction);
        cancelBtn.SetBtnListener(Close + closeAction);

        void Close() => Hide(false);
    }
}
