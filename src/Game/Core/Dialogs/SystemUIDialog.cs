namespace Kelto;

/// <summary>The dialog with a title and up to three buttons. Each closes it before it does anything else, so that it can open the next one.</summary>
public sealed class SystemUIDialog : Component
{
    /// <summary>How wide it is, and with three buttons.</summary>
    const float Width = 792, BroadWidth = 1008;

    [Authored("Box")] public SceneObject box = null!;
    [Authored] public Text titleText = null!;
    [Authored] public Text contentText = null!;
    [Authored] public PublicButton button1 = null!, button2 = null!, button3 = null!;

    Action? reopen;

    /// <summary>Shows once more what is open now; null while nothing is.</summary>
    public Action? Reopen => Object.ActiveSelf ? reopen : null;

    public void Open(string i_title, string i_content,
        PublicButton.ButtonEntry i_entry1, PublicButton.ButtonEntry? i_entry2 = null, PublicButton.ButtonEntry? i_entry3 = null)
    {
        reopen = () => Open(i_title, i_content, i_entry1, i_entry2, i_entry3);
        (titleText.Value, contentText.Value, box.Rect.Width) = (i_title, i_content, i_entry3 is null ? Width : BroadWidth);
        Open();
        button1.Show(i_entry1, Close);
        button2.Show(i_entry2, Close);
        button3.Show(i_entry3, Close);
    }

    public void Open() => Object.ActiveSelf = true;

    public void Close() => Object.ActiveSelf = false;
}
