/*
 * Shows the player's units for whichever screen asks, with title, buttons, filter and numbering
 * taken from the options of that screen. SetUp must store the options before the list is shown,
 * because the base class then creates, sorts and filters the cards and calls SetExclusiveUI, all
 * of which read them. Numbering the cards, or a new count from the calling screen, leads to
 * OnSelectionChanged, which updates the masks, the OK button and the bar of selected units.
 */
using static Kelto.SystemText;

namespace Kelto.MainScene;

/// <summary>List of the player's units.</summary>
public sealed class CharacterListUI : LockableListUI<Sabrel, CharacterSlot, CharacterListUIControl>
{
    /// <summary>Maximum number of silhouettes for units that the player does not own yet.</summary>
    const int MaxSilhouettes = 6;

    /// <summary>Object that blocks taps on the list while an animation plays in front of it.</summary>
    [Authored] public SceneObject m_BlockBackGround = null!;

    /// <summary>The selected units, displayed in the bar at the bottom.</summary>
    [Authored] public SelectedUnitsBar selectedUnits = null!;

    /// <summary>
    /// The default lets InitializeAsync filter the cards before any screen has called SetUp.
    /// </summary>
    CharacterListUIEventArgs args = new(CallCharacterUI.Main);
    /// <summary>
    /// Null until SetInitOption runs. IsWanted reads them, so no filtering may happen earlier.
    /// </summary>
    FilterSet weapons = null!, elements = null!, strengths = null!;
    bool isInfo;

    /// <summary>True if the cards show the units' drop bonus in the current stage.</summary>
    public bool isDropsBonus => args.isShowDropBonus;

    /// <summary>
    /// This is the network object's own dictionary, so DestroySlot also removes the unit from
    /// there.
    /// </summary>
    protected override Dictionary<long, Sabrel> storageDict => User.SabrelNetwork.SabrelDict;

    /// <summary>
    /// Created on each read, so that a sort always uses the rule chosen last.
    /// </summary>
    protected override IComparer<CharacterSlot> Comparer => new CharacterSlotComparer(rules.Sort.Type, rules.Sort.Order);

    protected override bool HasSide => false;

    /// <summary>
    /// Filter that the calling screen imposes. It applies in addition to the filters that the
    /// player sets.
    /// </summary>
    FilterType initFilterType => args.SourceUI switch
    {
        CallCharacterUI.Repair => FilterType.Repair,
        CallCharacterUI.Strengthen => FilterType.UnlockAndExceptSBIDs,
        CallCharacterUI.Reform or CallCharacterUI.SkillStrengthen => FilterType.OnlySpecificPresetIDAndExceptSBIDs,
        _ => FilterType.All,
    };

    /// <summary>Sets the options for the next time that the list is shown.</summary>
    public void SetUp(CharacterListUIEventArgs e)
    {
        args = e;
        // If the tap action is null, a tap outside lock mode ends in DoSelect, which does nothing
        // here.
        SetSelect(e.OnClickAction, e.OnLongPressAction);
    }

    /// <summary>Updates the number of selected units. The screen that opened the list calls this after each change.</summary>
    public void UpdateSlotAmountInfo(int current, int maximum)
    {
        (args.curMemberCount, args.maxMemberCount) = (current, maximum);
        // The options must already hold the new counts, because OnSelectionChanged reads them
        // there, as does the next SetExclusiveUI.
        frame.UpdateSlotAmountInfo(current, maximum);
        OnSelectionChanged();
    }

    /// <summary>Shows or hides the stats on all cards. Also discards lock changes that are not saved.</summary>
    public void InfoBtnAction()
    {
        DiscardLocks();
        ShowInfo(!isInfo);
    }

    protected override void SetInitOption()
    {
        var pictures = GameManager.GetInstance()!.UISystem;
        rules.AddSortLabel(Rarity, SortType.Rarity);
        rules.AddSortLabel(Level, SortType.Level);
        rules.AddSortLabel(SystemText.WeaponType, SortType.WeaponType);
        rules.AddSortLabel(SystemText.Attribute, SortType.FiveElement);
        rules.AddSortLabel(GetTime, SortType.Time);
        rules.AddSortLabel(RetrofitState, SortType.Transformation);
        rules.AddSortLabel(SkillLevel, SortType.WeaponSkill);
        rules.AddSortLabel(Fatigue, SortType.Fatigue);
        // Pictures are matched by member name: FilterType.Throw becomes "Throw", which is parsed
        // as a WeaponType. Renaming a member in only one of the enums breaks the match. The
        // elements below work the same way.
        weapons = rules.AddFilterSet(SystemText.WeaponType, type => pictures.GetWeaponTypeSprite(Parser.ToEnum($"{type}", WeaponType.Null)),
            (ThrowWeapon, FilterType.Throw), (PoleWeapon, FilterType.Pole), (ShortWeapon, FilterType.Short), (HeavyWeapon, FilterType.Heavy), (SmallArms, FilterType.Small));
        elements = rules.AddFilterSet(WeaponAttribute, type => pictures.GetFiveElementSprite(Parser.ToEnum($"{type}", FiveElements.Null)),
            (Metal_2, FilterType.Metal), (Wood_2, FilterType.Wood), (Water_2, FilterType.Water), (Fire_2, FilterType.Fire), (Earth_2, FilterType.Earth));
        strengths = rules.AddStrengthFilter();
        // Removes the card as soon as the unit is gone. An ID without a card or record does no
        // harm.
        User.UserNetworkEvent.RemoveSabrel.Register(DestroySlot);
        notOwnedPreview!.workshop.Clicked = static () => ButtonFunctionTools.OpenWorkshopUI();
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.WorkshopFunctionButton, notOwnedPreview.workshop.Object, notOwnedPreview.workshop.Get<Image>()!);
    }

    /// <summary>
    /// Show starts UpdateUI first, which creates the cards before it waits for pictures. The counts
    /// and numbers set here rely on those cards.
    /// </summary>
    protected override void SetExclusiveUI()
    {
        base.SetExclusiveUI();
        // Strengthen and SkillStrengthen have no title of their own and get the armory's, like
        // Main.
        frame.titleText.Value = args.SourceUI == CallCharacterUI.Secretary ? "更換秘書" : Tools.GetSystemText(args.SourceUI switch
        {
            CallCharacterUI.Team => TeamUIText,
            CallCharacterUI.Dorm => Dorm,
            CallCharacterUI.Spa => SpaUIText,
            CallCharacterUI.Errand => SystemText.Errand,
            CallCharacterUI.Repair => Repair,
            CallCharacterUI.Reform => Reform,
            _ => Armory,
        });
        frame.SetReturnButtonAction(args.ReturnBtnAction);
        frame.SetRemoveMemberActive(args.isShowRemoveBtn, args.RemoveAction);
        frame.SetTopToggleActive(args.isTopToggleActive);
        frame.ChangeToggle(StorageType.Character);
        // Must come before the numbering below: it enables the OK button, and OnSelectionChanged
        // then disables it again if too few units are selected.
        SetCheckButtom(args.isCheckButtomActive, args.OKAction, args.CancelAction);

        if (args.SourceUI == CallCharacterUI.Main)
            frame.SetSlotAmountInfo(true, Tools.GetSystemText(OwnedQuantity), slotDict.Count, User.Player.TotalArmorySlotsAmount);
        else frame.SetSlotAmountInfo(args.isShowSelectedInfo, args.SelectedInfoTitle, args.curMemberCount, args.maxMemberCount);

        // Compares presets, not units: with 10 rows and units of presets 3, 3 and 5, 8 rows
        // remain. The text then says 8, but at most 6 silhouettes appear. Their pictures are
        // requested only if the area is really shown, since Select is lazy.
        var others = SabrelPreset.Instance.Datas.ExceptBy(storageDict.Values.Select(static unit => unit.PresetID), static row => row.ID).ToList();
        ShowNotOwned(isWanted: true, $"還有 {others.Count} 位旅伴在路上", others.Take(MaxSilhouettes).Select(static row => SabrelPreset.Instance.GetCGSprite(row.ID)));
        // Hide the link to the workshop while the player selects units for another screen.
        notOwnedPreview!.workshop.Object.ActiveSelf = args.SourceUI == CallCharacterUI.Main;

        // This also removes the numbers that another screen has set.
        SetSelectedSBIDsIndex(!args.isShowSelectSpa, args.isShowSelectedSBIDsIndex ? args.ShowSelectedSBIDs : []);
        // Exactly one of these two calls numbers the cards, because their flags are opposites.
        // Each numbering clears the previous selection, so running both would lose the first.
        SetSelectedSpa(args.isShowSelectSpa, args.selectSpa);

        frame.SetBreakUpActive(false);
        frame.LockBtn.Object.ActiveSelf = frame.InfoBtn.Object.ActiveSelf = args.isShowBreakUpBtn;
        frame.InfoBtn.Clicked = InfoBtnAction;
        ShowInfo(false);
    }

    protected override bool IsLocked(Sabrel unit) => unit.Lock;

    protected override Task<bool> SendLocks(List<long> changed) => User.SabrelNetwork.ChangeSbsLockState(changed);

    protected override void SetLockMode(bool isOn)
    {
        // Stats and lock mode exclude each other; InfoBtnAction does the reverse by discarding
        // lock changes.
        if (isOn) ShowInfo(false);
        base.SetLockMode(isOn);
    }

    protected override void DoSelect(long id)
    {
    }

    protected override bool IsWanted(CharacterSlot slot)
    {
        // Throws if the unit is gone, so outdated cards must be removed before filtering, as
        // UpdateUI does.
        var unit = storageDict[slot.ID];
        // A unit without a preset row is hidden; the others must pass the screen's filter and all
        // three sets.
        return SabrelPreset.Instance.Find(unit.PresetID) is { } row && IsInitFilterType(unit)
            && weapons.Allows(Parser.ToEnum(row.weaponType, FilterType.None)) && elements.Allows(Parser.ToEnum(row.fiveElements, FilterType.None))
            && strengths.AllowsStrength(unit.IsCurrentStrengthenValueAllMax);
    }

    protected override void OnSelectionChanged()
    {
        foreach (var slot in slotDict.Values)
        {
            // Asked again for every card, since one pick can change which others are allowed. Null
            // means selectable; any text, even an empty one, turns the mask on.
            var reason = args.UnselectableReason?.Invoke(slot.ID);
            slot.SetUnselectableMask(reason is not null);
            slot.SetUnselectableMaskText(reason ?? "");
        }
        // The masks above are updated even for screens without the bar.
        if (!args.isCheckButtomActive) return;
        // With a minimum of 2, one selected unit leaves the button disabled and the second enables
        // it.
        frame.OKButton.Interactable = args.curMemberCount >= args.leastMemberCount;
        selectedUnits.Show(args.maxMemberCount, slotDict.Values, args.SourceUI == CallCharacterUI.Team);
    }

    /// <summary>
    /// Repair keeps a unit with 99 Hp and drops one with 100. Strengthen drops locked units and
    /// those in exceptSBIDs. Reform and SkillStrengthen keep only the listed presets, again without
    /// the excepted units, but allow locked ones.
    /// </summary>
    bool IsInitFilterType(Sabrel unit) => initFilterType switch
    {
        FilterType.Repair => unit.Hp < 100,
        FilterType.UnlockAndExceptSBIDs => !unit.Lock && !args.exceptSBIDs.Contains(unit.ID),
        FilterType.OnlySpecificPresetIDAndExceptSBIDs => args.showSBPresetIDs.Contains(unit.PresetID) && !args.exceptSBIDs.Contains(unit.ID),
        _ => true,
    };

    void ShowInfo(bool isShown)
    {
        // Remembered so that the next tap on the info button switches to the opposite state.
        isInfo = isShown;
        foreach (var slot in slotDict.Values) slot.SetInfo(isShown);
        frame.ShowMode(frame.InfoBtn, isShown);
    }
}
