/*
 * Asks a question and runs the action that belongs to the chosen answer. Initialize sets the fixed
 * labels and ties the dialog to its control; Open then replaces texts and listeners for each
 * question before showing it.
 */
namespace Kelto.MainScene;

/// <summary>A dialog with a question and two buttons for the answers.</summary>
public sealed class NewsUI : UIView<UIControl>
{
    [Authored] public Text titleText = null!, contentText = null!;
    [Authored] public PublicButton button1 = null!, button2 = null!;

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        setUIControl!.ShowUIObserver.Register(() => Show(false));
        setUIControl.HideUIObserver.Register(() => Hide(false));
        button1.SetBtnText(Tools.GetSystemText(SystemText.YES));
        button2.SetBtnText(Tools.GetSystemText(SystemText.NO));
        button2.SetBtnState(PublicButton.ButtonState.Default);
        Hide(false);
    }

    public void Open(string title, string content, Action? button1Action, Action? button2Action)
    {
        (titleText.Value, contentText.Value) = (title, content);
        // Adding delegates runs Close first and then the action, so an action may open this dialog
        // again without having it hidden afterwards. A null action leaves just Close.
        button1.SetBtnListener(Close + button1Action);
        button1.SetBtnState(PublicButton.ButtonState.Highlight);
        button2.SetBtnListener(Close + button2Action);
        Show(false);

        void Close() => Hide(false);
    }
}
