/*
 * Lets the author filter the battle skins and pick one. Choose loads all of them once, and Refresh
 * copies those that match into the array that the recycled list reads by index. A click on a row
 * goes through Take to Mark, which keeps the chosen skin, the Yes button, the row toggles and the
 * large picture in step.
 */
namespace RTE.CharacterEditor;

/// <summary>
/// Dialog for the selection of a character: <c>if (await SelectMenuUI.Choose("選擇角色") is { } look) …</c> The result is null if the author cancels.
/// </summary>
public sealed class SelectMenuUI : Inquiry<KnownLook>, IListSource
{
    readonly LatestLoad picture = new();
    KnownLook[] all = [];
    KnownLook[] shown = [];
    KnownLook? chosen;

    [Authored] public Toggle foes = null!;
    [Authored] public InputField search = null!;
    [Authored] public RecycledList list = null!;
    [Authored] public Image preview = null!;

    public static async Task<KnownLook?> Choose(string title)
    {
        var all = await KnownLook.LoadAll();
        return await Questions.Once<SelectMenuUI, KnownLook>(title, "SelectMenu.prefab", menu => menu.Ask(title, all));
    }

    Task<KnownLook?> Ask(string heading, KnownLook[] looks)
    {
        all = looks;
        foes.Changed = _ => Refresh();
        search.Changed = _ => Refresh();
        list.Source = this;
        Refresh();
        return Wait(heading);
    }

    int IListSource.GetItemCount() => shown.Length;

    /// <summary>
    /// The click handler looks up the skin by index when it runs, so the list must be reloaded
    /// whenever the array changes.
    /// </summary>
    void IListSource.SetCell(SceneObject cell, int index)
        => cell.Get<CharFileBtnUIStruct>()!.Show(shown[index], shown[index] == chosen, () => Take(shown[index]));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        picture.Cancel();
    }

    protected override void Accept()
    {
        // Without a choice the dialog stays open.
        if (chosen is not null) Answer(chosen);
    }

    void Refresh()
    {
        // The toggle switches between enemies and companions and never shows both; an empty search
        // matches every name.
        shown = [.. all.Where(look => look.IsFoe == foes.IsOn && $"{look.Name} {look.Key}".Contains(search.Value, StringComparison.OrdinalIgnoreCase))];
        list.Reload();
        // Clearing the choice keeps a skin that is now filtered out from being confirmed. It
        // follows the reload because Mark uses the cell indexes on the new, perhaps shorter,
        // array.
        Mark(null);
    }

    /// <summary>Selects a character. A click on the selected character confirms the dialog.</summary>
    void Take(KnownLook look)
    {
        if (look == chosen) Accept();
        else Mark(look);
    }

    void Mark(KnownLook? look)
    {
        chosen = look;
        yes.Interactable = look is not null;
        foreach (var (index, cell) in list.Cells) cell.Get<CharFileBtnUIStruct>()!.Mark(shown[index] == look);
        picture.Run(AddressableTools.LoadAssetSpriteAsync(look?.Picture), sprite => (preview.Sprite, preview.Enabled) = (sprite, sprite is not null)).Forget();
    }
}
