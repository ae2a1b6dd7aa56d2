namespace Kelto;

/// <summary>Card of an accessory.</summary>
[Preload("AccessorySlot.prefab")]
public sealed class AccessorySlot : StorageSlotBase<Accessory>
{
    [Authored] public Image rarityImage = null!, cardImage = null!, fiveElementIcon = null!;

    /// <summary>The stars for the rarity. The width depends on their number.</summary>
    [Authored] public RectTransform star = null!;
    [Authored] public Text levelText = null!, nameText = null!;

    /// <summary>Visible if a unit has equipped the accessory. <c>unitPortrait</c> is the portrait of this unit.</summary>
    [Authored] public SceneObject equippingMask = null!;
    [Authored] public Image unitPortrait = null!;

    /// <summary>Badge for the additional effect of an accessory on the character for whom it was made.</summary>
    [Authored] public SceneObject AccessoryPairSkillIcon = null!;
    [Authored] public SceneObject unselectableMask = null!;
    [Authored] public Text unselectableMaskText = null!;

    readonly LatestLoad picture = new(), portrait = new();

    static GameUISystem Pictures => GameManager.GetInstance()!.UISystem;

    /// <summary>Data table entry of the accessory; null for an empty slot.</summary>
    public AccessoryPreset? preset { get; private set; }

    public override Task UpdateAllState()
    {
        data = data is null ? null : User.AccessoryNetwork.AccessoryDict.GetValueOrDefault(data.ID);
        SetSlotShowInfoActive(data is not null);
        if (data is null)
        {
            preset = null;
            return picture.Run(AddressableTools.LoadAssetSpriteAsync("UI_0013_17_00"), sprite => cardImage.Sprite = sprite);
        }
        if (AccessoryPreset.Instance.Find(data.PresetID) is not { } row) return Task.CompletedTask;
        preset = row;
        fiveElementIcon.Sprite = Pictures.GetAccessoryFEIconSprite(row.fiveElements);
        rarityImage.Sprite = Pictures.GetItemSlotRarityBGSprite(row.rarity);
        star.ShowStars(row.rarity);
        levelText.Value = $"Lv.{data.Level + 1}";
        nameText.Value = StorageTools.Shorten(row.name);
        SetLock(data.Lock);
        SetPairIcon(User.SabrelNetwork.SabrelDict.GetValueOrDefault(data.SabrelID)?.PresetID ?? 0);
        return Task.WhenAll(SetEquipping(data.SabrelID), picture.Run(AccessoryPreset.Instance.GetIconSprite(row.ID), sprite => cardImage.Sprite = sprite));
    }

    public void SetSlotShowInfoActive(bool isShown) => levelText.Object.ActiveSelf = nameText.Object.ActiveSelf = isShown;

    /// <summary>
    /// Shows the badge if the accessory has an additional effect on this character. Also changes the stored values of the accessory to those for this
    /// character.
    /// </summary>
    public void SetPairIcon(int sbPresetID)
    {
        data!.SetAttribute(sbPresetID);
        SetPairIcon(data.PairBuff > 0);
    }

    public void SetPairIcon(bool isPair) => AccessoryPairSkillIcon.ActiveSelf = isPair;

    public void SetNameActive(bool isShown) => nameText.Object.ActiveSelf = isShown;

    /// <summary>Covers the card with the reason why it cannot be selected. Null removes the cover.</summary>
    public void SetUnselectable(string? reason, Color? color = null)
    {
        unselectableMask.ActiveSelf = reason is not null;
        (unselectableMaskText.Value, unselectableMaskText.Color) = (reason, color ?? Color.White);
    }

    /// <param name="sabrelID">ID of the unit that has equipped the accessory; 0 for none.</param>
    public Task SetEquipping(long sabrelID)
    {
        var unit = User.SabrelNetwork.SabrelDict.GetValueOrDefault(sabrelID);
        equippingMask.ActiveSelf = unit is not null;
        return unit is null ? Task.CompletedTask : portrait.Run(SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID), sprite => unitPortrait.Sprite = sprite);
    }
}
