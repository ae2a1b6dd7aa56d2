namespace Kelto;

/// <summary>The card of an accessory.</summary>
[AtHand("AccessorySlot.prefab")]
public sealed class AccessorySlot : StorageSlotBase<Accessory>
{
    [Authored] public Image rarityImage = null!, cardImage = null!, fiveElementIcon = null!;

    /// <summary>As wide as there are stars.</summary>
    [Authored] public RectTransform star = null!;
    [Authored] public Text levelText = null!, nameText = null!;

    /// <summary>Who wears it.</summary>
    [Authored] public SceneObject equippingMask = null!;
    [Authored] public Image wearer = null!;

    /// <summary>Whoever it was made for wears it, or would.</summary>
    [Authored] public SceneObject AccessoryPairSkillIcon = null!;
    [Authored] public SceneObject unselectableMask = null!;
    [Authored] public Text unselectableMaskText = null!;

    readonly Latest picture = new(), portrait = new();

    static GameUISystem Pictures => GameManager.GetInstance()!.UISystem;

    /// <summary>The row of what is shown.</summary>
    public AccessoryPreset? preset { get; private set; }

    public override Task UpdateAllState()
    {
        data = data is null ? null : User.AccessoryNetwork.AccessoryDict.GetValueOrDefault(data.ID);
        SetSlotShowInfoActive(data is not null);
        if (data is null)
        {
            preset = null;
            return picture.Take(AddressableTools.LoadAssetSpriteAsync("UI_0013_17_00"), sprite => cardImage.Sprite = sprite);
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
        return Task.WhenAll(SetEquipping(data.SabrelID), picture.Take(AccessoryPreset.Instance.GetIconSprite(row.ID), sprite => cardImage.Sprite = sprite));
    }

    public void SetSlotShowInfoActive(bool isShown) => levelText.Object.ActiveSelf = nameText.Object.ActiveSelf = isShown;

    /// <summary>Shows whether it does more for a certain unit; from now on its values are those that it has with her.</summary>
    public void SetPairIcon(int sbPresetID)
    {
        data!.SetAttribute(sbPresetID);
        SetPairIcon(data.PairBuff > 0);
    }

    public void SetPairIcon(bool isPair) => AccessoryPairSkillIcon.ActiveSelf = isPair;

    public void SetNameActive(bool isShown) => nameText.Object.ActiveSelf = isShown;

    /// <summary>Covers it, for a reason that is told; null uncovers it.</summary>
    public void SetUnselectable(string? reason, Color? color = null)
    {
        unselectableMask.ActiveSelf = reason is not null;
        (unselectableMaskText.Value, unselectableMaskText.Color) = (reason, color ?? Color.White);
    }

    /// <param name="sabrelID">0 where nobody wears it.</param>
    public Task SetEquipping(long sabrelID)
    {
        var unit = User.SabrelNetwork.SabrelDict.GetValueOrDefault(sabrelID);
        equippingMask.ActiveSelf = unit is not null;
        return unit is null ? Task.CompletedTask : portrait.Take(SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID), sprite => wearer.Sprite = sprite);
    }
}
