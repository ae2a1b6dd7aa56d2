namespace Kelto.MainScene;

/// <summary>Row of one experience item, in which the player sets the quantity to use.</summary>
public sealed class ExpItemRow : Component
{
    [Authored] public IconUI m_expItem = null!;
    [Authored] public Text title = null!, owned = null!, valueText = null!;
    [Authored] public Slider slider = null!;
    [Authored] public Button m_ItemSub = null!, m_ItemAdd = null!;

    int count, most;

    public void Initialize(int item, Action<int> choose)
    {
        var row = ItemsPreset.Instance.DictID[item];
        title.Value = row.name;
        m_ItemSub.Clicked = () => choose(count - 1);
        m_ItemAdd.Clicked = () => choose(count + 1);
        slider.Changed = share => choose((int)MathF.Round(share * most));
        ShowIcon().Forget();

        async Task ShowIcon() => m_expItem.ShowItem(row, await ItemsPreset.Instance.GetIconSprite(item));
    }

    public void Show(int ownedCount, int usedCount, int mostCount)
    {
        (count, most) = (usedCount, mostCount);
        (owned.Value, valueText.Value) = ($"持有 {ownedCount}", $"{usedCount}");
        slider.SetQuietly(most == 0 ? 0 : (float)count / most);
        slider.Interactable = most > 0;
        (m_ItemSub.Interactable, m_ItemAdd.Interactable) = (count > 0, count < most);
    }
}
