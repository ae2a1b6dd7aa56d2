namespace Kelto;

/// <summary>
/// A dialog with a title and up to three buttons. Each button closes the dialog before its action runs, so that the action can open the next dialog.
/// </summary>
public sealed class SystemUIDialog : Component
{
    /// <summary>Width of the dialog with up to two buttons, in UI units.</summary>
    const float Width = 792;

    /// <summary>Width of the dialog with three buttons, in UI units.</summary>
    const float WidthForThreeButtons = 1008;

    [Authored("Box")] public SceneObject box = null!;
    [Authored] public Text titleText = null!;
    [Authored] public Text contentText = null!;
    [Authored] public PublicButton button1 = null!, button2 = null!, button3 = null!;

    Action? reopen;

    /// <summary>Opens the current dialog again after another one has replaced it. Null if no dialog is open.</summary>
    public Action? Reopen => Object.ActiveSelf ? reopen : null;

    public void Open(string i_title, string i_content,
        PublicButton.ButtonEntry i_entry1, PublicButton.ButtonEntry? i_entry2 = null, PublicButton.ButtonEntry? i_entry3 = null)
    {
        reopen = () => Open(i_title, i_content, i_entry1, i_entry2, i_entry3);
        (titleText.Value, contentText.Value, box.Rect.Width) = (i_title, i_content, i_entry3 is null ? Width : WidthForThreeButtons);
        Open();
        button1.Show(i_entry1, Close);
        button2.Show(i_entry2, Close);
        button3.Show(i_entry3, Close);
    }

    public void Open() => Object.ActiveSelf = true;

    public void Close() => Object.ActiveSelf = false;
}
