namespace Kelto.ShopScene;

/// <summary>Shows everything that is in a package.</summary>
public sealed class PackageContents : Component
{
    [Authored] public GPItem item = null!;

    readonly Latest contents = new();
    Rows<GPItem>? items;
    bool isNew;

    /// <param name="preset">The article that sells the package. Any other shows nothing.</param>
    /// <param name="clicked">Run by a tap on any of the things.</param>
    public Task Show(ShopPreset preset, Action? clicked = null)
    {
        var goods = PresetTools.ConvertShopPresetToSpoilList(preset.ID);
        return contents.Take(PresetTools.GetCollectedInfoList(goods), infos =>
        {
            if (IsDestroyed) return;
            (items ??= new Rows<GPItem>(item)).Clear();
            foreach (var (spoil, info) in goods.Zip(infos)) items.Add().SetItem(info.icon, info.name, info.rarityBg, $"{spoil.quantity}", clicked);
        });
    }

    protected override void OnEnabled() => isNew = true;

    /// <summary>Where there is more than fits, the first things are seen first.</summary>
    protected override void OnLateUpdate()
    {
        if (isNew) Get<ScrollView>()!.Position = Vector2.Zero;
        isNew = false;
    }
}
