namespace Kelto;

/// <summary>Card of an item. It shows an item that the player owns, or any item of the data table.</summary>
[Preload("ItemSlot.prefab")]
public sealed class ItemSlot : StorageSlotBase<Item>
{
    const int MaxDisplayed = 999;

    [Authored] public Image rarityBGImage = null!, cardImage = null!;
    [Authored] public Text quantityText = null!, nameText = null!;

    readonly LatestLoad picture = new();

    /// <summary>Data table entry of the item; null for an empty slot.</summary>
    public ItemsPreset? preset { get; private set; }

    static Dictionary<long, Item> Owned => User.ItemNetwork.ItemDict;

    public override Task UpdateAllState()
    {
        if (data is null)
        {
            preset = null;
            SetSlotShowInfoActive(false);
            return Task.CompletedTask;
        }
        data = Owned.GetValueOrDefault(data.ID, data);
        if (ItemsPreset.Instance.Find(data.PresetID) is not { } row) return Task.CompletedTask;
        SetQuantity(data.Quantity);
        return Show(row);
    }

    /// <summary>Shows an item of the data table without a quantity.</summary>
    public Task UpdateData(ItemsPreset? row)
    {
        if (row is null) return Task.CompletedTask;
        data = null;
        SetQuantity(-1);
        return Show(row);
    }

    public void SetSlotShowInfoActive(bool isShown) => quantityText.Object.ActiveSelf = nameText.Object.ActiveSelf = isShown;

    public void SetItemImages(Sprite? rarityBg, Sprite? icon)
    {
        picture.Cancel();
        (rarityBGImage.Sprite, cardImage.Sprite) = (rarityBg, icon);
    }

    /// <summary>Shows the quantity. A negative number hides it.</summary>
    public void SetQuantity(int quantity)
    {
        quantityText.Object.ActiveSelf = quantity >= 0;
        quantityText.Value = $"{quantity}";
    }

    public void SetName(string name) => nameText.Value = StorageTools.Shorten(name);

    /// <summary>Shows the owned and the required quantity, for example "3/5".</summary>
    public void SetQuantityAsNeeded(int owned, int needed)
    {
        owned = Math.Min(owned, MaxDisplayed);
        quantityText.Value = owned <= needed ? $"<color=#00FF01FF>{owned}</color>/{needed}" : $"{owned}/{needed}";
    }

    Task Show(ItemsPreset row)
    {
        preset = row;
        SetName(row.name);
        rarityBGImage.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        return picture.Run(ItemsPreset.Instance.GetIconSprite(row.ID), sprite => cardImage.Sprite = sprite);
    }
}
