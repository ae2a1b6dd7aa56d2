namespace Kelto.ShopScene;

/// <summary>Shows the items in a package.</summary>
public sealed class PackageContents : Component
{
    [Authored] public GPItem item = null!;

    readonly LatestLoad contents = new();
    Rows<GPItem>? items;
    bool isNew;

    /// <param name="preset">Shop item that sells the package. For any other shop item, nothing is displayed.</param>
    /// <param name="clicked">Called when the player taps one of the items.</param>
    public Task Show(ShopPreset preset, Action? clicked = null)
    {
        var rewards = PresetTools.ConvertShopPresetToSpoilList(preset.ID);
        return contents.Run(PresetTools.GetCollectedInfoList(rewards), infos =>
        {
            if (IsDestroyed) return;
            (items ??= new Rows<GPItem>(item)).Clear();
            foreach (var (spoil, info) in rewards.Zip(infos)) items.Add().SetItem(info.icon, info.name, info.rarityBg, $"{spoil.quantity}", clicked);
        });
    }

    protected override void OnEnabled() => isNew = true;

    /// <summary>Scrolls to the first item when the list appears.</summary>
    protected override void OnLateUpdate()
    {
        if (isNew) Get<ScrollView>()!.Position = Vector2.Zero;
        isNew = false;
    }
}
