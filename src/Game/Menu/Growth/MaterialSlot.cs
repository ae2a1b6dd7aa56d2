namespace Kelto.MainScene;

/// <summary>Icon of an item with the owned and the required quantity. A tap opens the item's description.</summary>
public sealed class MaterialSlot : Component
{
    const int MaxDisplayed = 999;

    static readonly Color missingColor = new(1, 0.16f, 0.19f);

    [Authored] public IconUI icon = null!;
    [Authored] public Text quantity = null!;

    readonly LatestLoad picture = new();
    Color? normalColor;

    /// <summary>Shows the items of a cost. Returns true if the player has enough of each. Items with the ID 0 are ignored.</summary>
    /// <param name="materials">IDs of the items.</param>
    /// <param name="quantities">Required quantity of each item.</param>
    public static bool Fill(Rows<MaterialSlot> slots, int[] materials, int[] quantities)
    {
        slots.Clear();
        var hasAll = true;
        foreach (var (item, required) in materials.Zip(quantities))
            if (item != 0) hasAll &= slots.Add().Show(item, required);
        return hasAll;
    }

    /// <summary>Shows the quantity that the player has now and after the change.</summary>
    /// <param name="change">Number of items that the player receives; negative if the player spends them.</param>
    public void ShowChange(int item, int change)
    {
        var owned = User.ItemNetwork.GetItemQuantity(item);
        Show(item, $"{owned} → {owned + change}", isMissing: owned + change < 0);
    }

    bool Show(int item, int required)
    {
        var owned = User.ItemNetwork.GetItemQuantity(item);
        Show(item, $"{(owned > MaxDisplayed ? $"{MaxDisplayed}+" : owned)}/{required}", isMissing: owned < required);
        return owned >= required;
    }

    void Show(int item, string text, bool isMissing)
    {
        var row = ItemsPreset.Instance.DictID[item];
        normalColor ??= quantity.Color;
        (quantity.Value, quantity.Color) = (text, isMissing ? missingColor : normalColor.Value);
        picture.Run(ItemsPreset.Instance.GetIconSprite(item), sprite => icon.ShowItem(row, sprite)).Forget();
    }
}
