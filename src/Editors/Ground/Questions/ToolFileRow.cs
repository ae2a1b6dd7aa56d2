/*
 * Displays one entry and hands each click to the caller's callback, which decides about the
 * selection.
 */
namespace Kelto.Editors;

/// <summary>Row for a file or a folder in a list.</summary>
public sealed class ToolFileRow : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text label = null!;
    [Authored] public SceneObject folder = null!;

    public void Show(string name, bool isFolder, bool isChosen, Action take)
    {
        label.Value = name.TrimEnd('/');
        folder.ActiveSelf = isFolder;
        Mark(isChosen);
        toggle.Changed = _ =>
        {
            // Set the toggle back before the callback runs, because a click can open a folder
            // instead of selecting the row.
            Mark(isChosen);
            take();
        };
    }

    public void Mark(bool isChosen) => toggle.SetQuietly(isChosen);
}
