/*
 * Drives one shared dialog in the scene, either as a notice with one button or as a question with
 * two. Init has to run first, because it finds the dialog's parts and connects both buttons. Each
 * ShowUI replaces the text and the callback for OK, so a second call takes over a dialog that is
 * still open.
 */
namespace RTE.CharacterEditor;

/// <summary>The character editor's notices and questions, for callers that go on by a callback. All others await <see cref="Questions"/>.</summary>
public sealed class WarnningMenuUI
{
    SceneObject thisMenu = null!;
    Text warnningText = null!;
    SceneObject cancelBtnGO = null!;
    Text okBtnText = null!;
    Text cancelBtnText = null!;
    Action? okAction;
    Action? cancelAction;

    public void Init()
    {
        // These paths must match the names in the scene, because the results are used without a
        // null check.
        thisMenu = Scenes.FindObject("UICanvas")!.Child("WarnningMenu")!;
        warnningText = thisMenu.Child("BG/Text")!.Get<Text>()!;
        var buttons = thisMenu.Child("BG/Buttons")!;
        cancelBtnGO = buttons.Child("ButtonCancel")!;
        okBtnText = buttons.Child("ButtonOk/Text")!.Get<Text>()!;
        cancelBtnText = cancelBtnGO.Child("Text")!.Get<Text>()!;
        buttons.Child("ButtonOk")!.Get<Button>()!.Clicked = OnOkBtnClick;
        cancelBtnGO.Get<Button>()!.Clicked = OnCancelBtnClick;
        HideUI();
    }

    /// <summary>A notice.</summary>
    public void ShowUI(string setText, Action? setOkAction)
    {
        (warnningText.Value, okAction) = (setText, setOkAction);
        cancelBtnGO.ActiveSelf = false;
        okBtnText.Value = "OK";
        thisMenu.ActiveSelf = true;
    }

    /// <summary>A question.</summary>
    public void ShowUI(string setText, Action? setOkAction, Action? setCancelAction)
    {
        (warnningText.Value, okAction, cancelAction) = (setText, setOkAction, setCancelAction);
        // An earlier notice may have hidden this button, so a question has to turn it on again.
        cancelBtnGO.ActiveSelf = true;
        (okBtnText.Value, cancelBtnText.Value) = ("是", "否");
        thisMenu.ActiveSelf = true;
    }

    /// <summary>It closes first, so that what follows can show the next one.</summary>
    public void OnOkBtnClick()
    {
        HideUI();
        // Without a callback, the click only closes the dialog.
        okAction?.Invoke();
    }

    public void OnCancelBtnClick()
    {
        HideUI();
        cancelAction?.Invoke();
    }

    public void HideUI() => thisMenu.ActiveSelf = false;
}
