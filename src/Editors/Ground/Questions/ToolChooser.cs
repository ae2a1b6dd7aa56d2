/*
 * Lets the author browse a flat list of paths like a folder tree. Folders exist only as path
 * prefixes: Show derives the rows of the current folder, or the search matches below it, and the
 * list reads them through IListSource. A click goes to Take, which opens a folder, or marks a file
 * and confirms it on the second click.
 */
namespace Kelto.Editors;

/// <summary>Dialog for the selection of a file. It shows the content of one folder, or the search results from this folder and its subfolders.</summary>
public sealed class ToolChooser : Inquiry<string>, IListSource
{
    const string Up = "..";

    readonly LatestLoad picture = new();
    IReadOnlyList<string> paths = [];
    string folder = "";
    List<string> shown = [];
    string? chosen;

    [Authored] public Text place = null!;
    [Authored] public InputField search = null!;
    [Authored] public RecycledList list = null!;
    [Authored] public Image preview = null!;

    public Task<string?> Ask(string heading, IReadOnlyList<string> all, string start)
    {
        paths = all;
        search.Changed = _ => Show(folder);
        list.Source = this;
        Show(start.TrimEnd('/'));
        return Wait(heading);
    }

    int IListSource.GetItemCount() => shown.Count;

    void IListSource.SetCell(SceneObject cell, int index)
    {
        var path = shown[index];
        cell.Get<ToolFileRow>()!.Show(path == Up ? Up : path[(folder.Length > 0 ? folder.Length + 1 : 0)..], path == Up || path.EndsWith('/'), path == chosen, () => Take(path));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        picture.Cancel();
        Assets.Release(preview.Sprite);
    }

    protected override void Accept()
    {
        // Enter also arrives here while the button is disabled. Without a selection, the dialog
        // stays open instead of answering null.
        if (chosen is not null) Answer(chosen);
    }

    void Take(string path)
    {
        // From "aa/bb" this goes up to "aa". "aa" has no slash, so it leads to the root, "".
        if (path == Up) Show(folder.LastIndexOf('/') is > 0 and var cut ? folder[..cut] : "");
        else if (path.EndsWith('/')) Show(path[..^1]);
        // A second click on the same file confirms the dialog.
        else if (path == chosen) Accept();
        else Mark(path);
    }

    void Show(string opened)
    {
        folder = opened;
        place.Value = folder;
        // The added slash keeps "aab/x" out of folder "aa".
        var below = folder == "" ? paths : [.. paths.Where(path => path.StartsWith(folder + "/", StringComparison.Ordinal))];
        var from = folder == "" ? 0 : folder.Length + 1;
        // In folder "aa", "aa/bb/c" and "aa/bb/d" both shorten to "aa/bb/", which Distinct reduces
        // to one row. The final slash marks a folder, and false sorts before true, so folders come
        // first.
        shown = search.Value != ""
            ? [.. below.Where(path => path.AsSpan(from).Contains(search.Value, StringComparison.OrdinalIgnoreCase))]
            : [.. below.Select(path => path.IndexOf('/', from) is >= 0 and var end ? path[..(end + 1)] : path).Distinct()
                .OrderBy(static path => !path.EndsWith('/')).ThenBy(static path => path, StringComparer.Ordinal)];
        if (folder != "") shown.Insert(0, Up);
        list.Reload();
        Mark(null);
    }

    void Mark(string? path)
    {
        chosen = path;
        yes.Interactable = chosen is not null;
        ShowPicture();
        foreach (var (index, cell) in list.Cells) cell.Get<ToolFileRow>()!.Mark(shown[index] == chosen);
    }

    void ShowPicture()
    {
        preview.Enabled = false;
        picture.Cancel();
        if (chosen is null || !AssetFolders.Files.TryGetValue(chosen, out var thing) || thing.Kind != "sprite") return;
        picture.Run(Assets.Load<Sprite>(thing.Key), shown =>
        {
            // The hidden preview still holds the previous sprite, so release that one before
            // replacing it.
            Assets.Release(preview.Sprite);
            (preview.Sprite, preview.Enabled) = (shown, true);
        }).Forget();
    }
}
