namespace Kelto;

/// <summary>Shows the sources of an item or the content of a package.</summary>
public sealed class ItemTipsUI : Component
{
    /// <summary>Names of the sources, in the order of the data table: stages, workshop, shop, quests, pass, monthly card, daily check-in, errands.</summary>
    static readonly string[] ItemTypenameArr = ["關卡", "工坊", "商城", "任務", "通行證", "月卡", "簽到", "差使"];

    [Authored] public Text title = null!;
    [Authored] public ScrollView scroll = null!;

    /// <summary>Template for the sources of an item.</summary>
    [Authored] public ItemTipsRegionButton HelpRegionButton = null!;

    /// <summary>Template for the content of a package.</summary>
    [Authored] public ItemSlot content = null!;
    [Authored] public SceneObject contentGrid = null!;

    /// <summary>Icons of the sources, in the order of <see cref="ItemTypenameArr"/>.</summary>
    [Authored] public Sprite[] sourceIcons = null!;

    Rows<ItemTipsRegionButton>? regions;
    Rows<ItemSlot>? contents;

    /// <summary>Reward that the player has selected from a package; null if the package offers no choice.</summary>
    public GiftPackagePreset? SelectedReward { get; private set; }

    /// <summary>Returns the title above the content of a package.</summary>
    public static string GetTitle(ItemsPreset package) => package.IsChoice ? "選一樣" : "裡面有";

    public void Show(ItemsPreset row)
    {
        Clear();
        contentGrid.ActiveSelf = row.type == SpoilType.GiftPackage;
        if (contentGrid.ActiveSelf) ShowContent(row);
        else ShowSources(row.ID);
        title.Object.ActiveSelf = regions!.Count + contents!.Count > 0;
        scroll.Position = Vector2.One;
    }

    public void Clear()
    {
        (regions ??= new Rows<ItemTipsRegionButton>(HelpRegionButton)).Clear();
        (contents ??= new Rows<ItemSlot>(content)).Clear();
        title.Object.ActiveSelf = false;
        SelectedReward = null;
    }

    void ShowSources(int itemID)
    {
        title.Value = "從哪裡來";
        if (ItemTipsPreset.Instance.Find(itemID) is not { } row) return;
        var switches = ItemTipsPreset.Instance.GetTipsSwitchList(itemID);
        string[] notes = ["", row.workshopInfo, row.shopInfo, row.questInfo, row.passInfo, row.cardInfo, row.checkinInfo, row.jobsInfo];
        for (var source = 0; source < switches.Count; source++)
        {
            if (switches[source] <= 0) continue;
            var stages = source == 0 ? ItemTipsPreset.Instance.GetItemTipsStage(itemID).Where(static id => id != 0).ToList() : [];
            regions!.Add().Show(sourceIcons[source], ItemTypenameArr[source], notes[source].Split('・')[^1], stages);
        }
    }

    void ShowContent(ItemsPreset package)
    {
        var (rewards, isChoice) = (GiftPackagePreset.Instance.GetPool(package.correspondingID) ?? [], package.IsChoice);
        title.Value = GetTitle(package);
        foreach (var (i, reward) in rewards.Index())
        {
            var slot = contents!.Add();
            slot.SetOnClickEvent(isChoice ? () => Choose(i) : null, null);
            slot.SetTouched(false);
            Fill(slot, reward).Forget();
        }
        if (isChoice && rewards.Count > 0) Choose(0);

        void Choose(int index)
        {
            SelectedReward = rewards[index];
            for (var i = 0; i < rewards.Count; i++) contents![i].SetTouched(i == index);
        }

        static async Task Fill(ItemSlot slot, GiftPackagePreset reward)
        {
            var info = await PresetTools.GetCollectedInfo(reward.itemType, reward.correspondingID);
            slot.SetItemImages(info.rarityBg, info.icon);
            slot.SetName(info.name);
            slot.SetQuantity(reward.quantity);
        }
    }
}
