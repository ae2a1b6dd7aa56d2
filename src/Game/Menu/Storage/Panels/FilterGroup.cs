namespace Kelto;

/// <summary>One group of filters in the filter panel, for example all rarities.</summary>
public sealed class FilterGroup : Component
{
    [Authored] public Text title = null!;

    /// <summary>Template for the filters in the group.</summary>
    [Authored] public Toggle choice = null!;

    Rows<Toggle>? toggles;
    FilterSet shown = null!;

    public void Show(FilterSet set)
    {
        shown = set;
        title.Value = set.Title;
        toggles ??= new Rows<Toggle>(choice);
        toggles.Clear();
        foreach (var (label, type, icon) in set.Entries)
        {
            var toggle = toggles.Add();
            toggle.SetQuietly(set.Chosen.Contains(type));
            var (sign, text) = (toggle.Object.Child("Icon")!, toggle.Object.Child("Text")!);
            sign.ActiveSelf = icon is not null;
            sign.Get<Image>()!.Sprite = icon;
            text.Get<Text>()!.Value = label;
            text.Rect.AnchoredPosition = new Vector2(icon is null ? sign.Rect.AnchoredPosition.X : sign.Rect.AnchoredPosition.X + sign.Rect.Width + 6, 0);
        }
    }

    public void Clear()
    {
        for (var i = 0; i < toggles!.Count; i++) toggles[i].SetQuietly(false);
    }

    /// <summary>Applies the player's selection to the filter set.</summary>
    public void Check()
    {
        shown.Chosen.Clear();
        foreach (var (i, entry) in shown.Entries.Index())
            if (toggles![i].IsOn) shown.Chosen.Add(entry.Type);
    }
}
