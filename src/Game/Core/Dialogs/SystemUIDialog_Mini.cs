/*
 * Fills in its text and button anew at each opening.
 */
namespace Kelto;

/// <summary>A small dialog with a text and one button.</summary>
public sealed class SystemUIDialog_Mini : Component
{
    [Authored] public Text contentText = null!;
    [Authored] public PublicButton button = null!;

    public void Open(string i_content, PublicButton.ButtonEntry i_entry)
    {
        contentText.Value = i_content;
        Open();
        button.Show(i_entry, Close);
    }

    public void Open() => Object.ActiveSelf = true;

    /// <summary>
    /// Only hides the object; text and button keep their content until the next Open.
    /// </summary>
    public void Close() => Object.ActiveSelf = false;
}
