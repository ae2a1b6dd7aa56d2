using static Kelto.AccessoryInfoBoxUI;

namespace Kelto.MainScene;

/// <summary>Accessory slot of a unit. A tap lets the player equip, exchange or remove the accessory.</summary>
public sealed class EquipSlotUI : Component
{
    const float UnlockScale = 1.5f, UnlockSeconds = 0.5f;

    [Authored] public Button equipBtn = null!;
    [Authored] public Image bgImage = null!, iconImage = null!;
    [Authored] public SceneObject emptyPlus = null!, lockedIcon = null!;
    [Authored] public Sprite emptyBG = null!, lockedBG = null!;

    // Details of the accessory. They are null on screens that show only its icon.
    [Authored] public Text? nameText, levelText;
    [Authored] public Image? fiveElementIcon;

    /// <summary>Light for the animation that unlocks the slot; null on screens without this animation.</summary>
    [Authored] public Image? light;

    /// <summary>Number of the accessory slot, from 0.</summary>
    [Authored] public int equipIndex;

    readonly LatestLoad icon = new();
    Sabrel unit = null!;

    /// <summary>Called with true when the accessory list opens, and with false when it closes.</summary>
    public Action<bool>? AccessoryListToggled { get; set; }

    /// <summary>Called after a change: with true if an accessory was equipped, with false if it was removed.</summary>
    public Action<bool>? Changed { get; set; }

    long EquippedID => unit.AccessoryArray.ElementAtOrDefault(equipIndex);

    static Dictionary<long, Accessory> Accessories => User.AccessoryNetwork.AccessoryDict;

    public void Show(Sabrel owner)
    {
        unit = owner;
        var isLocked = equipIndex >= unit.AccessoryUnlockedSlotCount;
        var accessory = isLocked ? null : Accessories.GetValueOrDefault(EquippedID);
        var row = accessory is null ? null : AccessoryPreset.Instance.Find(accessory.PresetID);
        lockedIcon.ActiveSelf = isLocked;
        emptyPlus.ActiveSelf = !isLocked && row is null;
        equipBtn.Interactable = !isLocked;
        bgImage.Sprite = isLocked ? lockedBG : row is null ? emptyBG : GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        iconImage.Object.ActiveSelf = row is not null;
        nameText?.Value = row?.name ?? (isLocked ? "改造後\n開放" : "可佩戴");
        levelText?.Object.ActiveSelf = accessory is not null;
        levelText?.Value = accessory is null ? "" : $"{Tools.GetSystemText(SystemText.Level)} {accessory.Level + 1}";
        fiveElementIcon?.Object.ActiveSelf = row is not null;
        if (row is not null) fiveElementIcon?.Sprite = GameManager.GetInstance()!.UISystem.GetAccessoryFEIconSprite(row.fiveElements);
        if (row is null) icon.Cancel();
        else icon.Run(AccessoryPreset.Instance.GetIconSprite(row.ID), sprite => iconImage.Sprite = sprite).Forget();
    }

    /// <summary>Plays the animation and sound of a newly unlocked slot.</summary>
    public void PlayUnlockAnimation()
    {
        AudioController.Instance?.PlaySE("ring_of_light");
        Transform.LocalScale = new Vector3(UnlockScale);
        Transform.ScaleTo(1, UnlockSeconds).With(Ease.OutBack);
        if (light is null) return;
        light.Object.ActiveSelf = true;
        light.Alpha = 1;
        light.FadeTo(0, 2 * UnlockSeconds).With(Ease.InCubic).Then(() => light.Object.ActiveSelf = false);
    }

    protected override void OnCreated() => equipBtn.Clicked = Tap;

    static bool IsOnErrand(long unitID) => User.ErrandNetwork.errandSabrels.Contains(unitID);

    void Tap()
    {
        if (IsOnErrand(unit.ID))
            Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.CharacterInErrandCannotBeEdit) + Tools.GetSystemText(SystemText.Accessory));
        else if (Accessories.TryGetValue(EquippedID, out var accessory))
        {
            Dialogs.SetupExchangeAccessoryBtn(() =>
            {
                Dialogs.HideAccessoryInfoBox();
                OpenAccessoryList();
            });
            Dialogs.SetupUnequipAccessoryBtn(() => SendEquip(0, isListOpen: false).Forget());
            Dialogs.ShowAccessoryInfoBox(accessory, InfoBoxMode.Exchange, unit.ID);
        }
        else OpenAccessoryList();
    }

    /// <summary>Opens the list of accessories that the unit can equip in this slot.</summary>
    void OpenAccessoryList()
    {
        var menus = MainManager.GetInstance()!;
        var others = unit.AccessoryArray.Where((_, index) => index != equipIndex).Select(Accessories.GetValueOrDefault).OfType<Accessory>();
        menus.OpenUI(menus.accessoryListUIControl, new AccessoryListUIEventArgs(AccessoryListUI.Mode.Equip)
        {
            SelectAction = (id, _) => ShowComparison(id),
            ReturnBtnAction = CloseAccessoryList,
            EquippingIDs = [.. unit.AccessoryArray],
            EquipTypeLimits = [.. others.Select(static accessory => AccessoryPreset.Instance.DictID[accessory.PresetID].type)],
            EquippingPresetID = unit.PresetID,
        });
        AccessoryListToggled?.Invoke(true);
    }

    void CloseAccessoryList()
    {
        MainManager.GetInstance()!.ReturnPrevUI();
        AccessoryListToggled?.Invoke(false);
    }

    void ShowComparison(long id)
    {
        Dialogs.SetupEquipAccessoryBtn(() => Equip(Accessories[id]));
        Dialogs.ShowAccessoryInfoBox(Accessories[id], InfoBoxMode.Equip, unit.ID, id == EquippedID ? null : Accessories.GetValueOrDefault(EquippedID));
    }

    /// <summary>
    /// Equips an accessory. A unit cannot have two of the same type. If another unit uses the accessory, the player must confirm the exchange.
    /// </summary>
    void Equip(Accessory accessory)
    {
        var type = AccessoryPreset.Instance.DictID[accessory.PresetID].type;
        var hasSuch = unit.AccessoryArray.Where((id, index) => index != equipIndex && id != accessory.ID).Select(Accessories.GetValueOrDefault)
            .Any(other => other is not null && AccessoryPreset.Instance.DictID[other.PresetID].type == type);
        if (hasSuch) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.DuplicateTypeAccessoryEquipMsg));
        else if (accessory.ID == EquippedID)
        {
            Dialogs.HideAccessoryInfoBox();
            CloseAccessoryList();
        }
        else if (accessory.SabrelID != 0 && accessory.SabrelID != unit.ID && User.SabrelNetwork.SabrelDict.TryGetValue(accessory.SabrelID, out var wearer))
        {
            if (IsOnErrand(wearer.ID))
            {
                Dialogs.OpenDialogMini($"{SabrelPreset.Instance.Find(wearer.PresetID)?.name}戴著它辦差去了，回來之前不能換給別人。");
                return;
            }
            Dialogs.HideAccessoryInfoBox();
            AccessoryListUIControl.GetInstance()!.ShowExchangeAccessoryCheckBox(Tools.GetSystemText(SystemText.Confirm), Tools.GetSystemText(SystemText.EquipAccessoryChangeMsg),
                wearer, () => SendEquip(accessory.ID, isListOpen: true).Forget(), null);
        }
        else SendEquip(accessory.ID, isListOpen: true).Forget();
    }

    /// <param name="accessoryID">The accessory to equip; 0 removes the current one.</param>
    async Task SendEquip(long accessoryID, bool isListOpen)
    {
        if (!await LoadUI.Cover(() => User.AccessoryNetwork.AccessoryEquip(unit.ID, accessoryID, equipIndex)) || IsDestroyed) return;
        Dialogs.HideAccessoryInfoBox();
        if (isListOpen) CloseAccessoryList();
        Changed?.Invoke(accessoryID != 0);
    }
}
