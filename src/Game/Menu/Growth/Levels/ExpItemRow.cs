/*
 * Turns button taps and slider moves into a requested count for the owner; the row's own count and
 * maximum change only when the owner answers with Show.
 */
namespace Kelto.MainScene;

/// <summary>Row of one experience item, in which the player sets the quantity to use.</summary>
public sealed class ExpItemRow : Component
{
    [Authored] public IconUI m_expItem = null!;
    [Authored] public Text title = null!, owned = null!, valueText = null!;
    [Authored] public Slider slider = null!;
    [Authored] public Button m_ItemSub = null!, m_ItemAdd = null!;

    int count, max;

    public void Initialize(int item, Action<int> countChanged)
    {
        var row = ItemsPreset.Instance.DictID[item];
        title.Value = row.name;
        m_ItemSub.Clicked = () => countChanged(count - 1);
        m_ItemAdd.Clicked = () => countChanged(count + 1);
        slider.Changed = fraction => countChanged((int)MathF.Round(fraction * max));
        ShowIcon().Forget();

        async Task ShowIcon() => m_expItem.ShowItem(row, await ItemsPreset.Instance.GetIconSprite(item));
    }

    public void Show(int ownedCount, int usedCount, int maxCount)
    {
        (count, max) = (usedCount, maxCount);
        (owned.Value, valueText.Value) = ($"持有 {ownedCount}", $"{usedCount}");
        // A maximum of 0 gives a fraction of 0 instead of a division by zero. Otherwise 3 of 12
        // gives 0.25, which the slider's handler turns back into 3.
        slider.SetQuietly(max == 0 ? 0 : (float)count / max);
        slider.Interactable = max > 0;
        (m_ItemSub.Interactable, m_ItemAdd.Interactable) = (count > 0, count < max);
    }
}
