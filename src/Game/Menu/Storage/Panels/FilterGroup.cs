/*
 * Shows one filter set as a row of toggles and writes the player's choice back on request. Show
 * must come first, because it creates the toggles and remembers the set. Until Check runs, taps
 * and Clear change only the toggles, so closing the panel without confirming keeps the old
 * filters.
 */
namespace Kelto;

/// <summary>One group of filters in the filter panel, for example all rarities.</summary>
public sealed class FilterGroup : Component
{
    [Authored] public Text title = null!;

    /// <summary>Template for the filters in the group.</summary>
    [Authored] public Toggle filterTemplate = null!;

    Rows<Toggle>? toggles;
    FilterSet shown = null!;

    public void Show(FilterSet set)
    {
        shown = set;
        title.Value = set.Title;
        toggles ??= new Rows<Toggle>(filterTemplate);
        toggles.Clear();
        foreach (var (label, type, icon) in set.Entries)
        {
            var toggle = toggles.Add();
            toggle.SetQuietly(set.Selected.Contains(type));
            var (iconObject, text) = (toggle.Object.Child("Icon")!, toggle.Object.Child("Text")!);
            iconObject.ActiveSelf = icon is not null;
            iconObject.Get<Image>()!.Sprite = icon;
            text.Get<Text>()!.Value = label;
            // Without an icon, the label takes the icon's place. With an icon at x = 10 and 30
            // wide, it starts at 46.
            text.Rect.AnchoredPosition = new Vector2(icon is null ? iconObject.Rect.AnchoredPosition.X : iconObject.Rect.AnchoredPosition.X + iconObject.Rect.Width + 6, 0);
        }
    }

    public void Clear()
    {
        for (var i = 0; i < toggles!.Count; i++) toggles[i].SetQuietly(false);
    }

    /// <summary>Applies the player's selection to the filter set.</summary>
    public void Check()
    {
        shown.Selected.Clear();
        // Toggles and entries are matched by index, so the entries must not change between Show
        // and Check.
        foreach (var (i, entry) in shown.Entries.Index())
            if (toggles![i].IsOn) shown.Selected.Add(entry.Type);
    }
}
