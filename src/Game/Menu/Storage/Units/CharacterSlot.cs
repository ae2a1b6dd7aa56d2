using Kelto.MainScene;

namespace Kelto;

/// <summary>Card of a unit. Lists fill the whole card from the unit's data. Other screens can set each part separately.</summary>
[Preload("CharacterSlot.prefab")]
public sealed class CharacterSlot : StorageSlotBase<Sabrel>
{
    const float FatigueSeconds = 5, BlinkSeconds = 1;

    static readonly SystemText[] valueNames =
    [
        SystemText.Hp, SystemText.Attack, SystemText.Defence, SystemText.Weight, SystemText.AtkDistance,
        SystemText.Agility, SystemText.Dexterity, SystemText.Critical, SystemText.Balance, SystemText.Explore,
    ];

    static readonly Color dying = new(1, 0, 0), fading = new(1, 0.5f, 0.5f, 0.5f);
    static readonly Color predicted = new(1, 146 / 255f, 146 / 255f);
    static readonly Color awayColor = new(0.651f, 0.926f, 0.643f), placeColor = new(0.941f, 0.945f, 0.776f);

    [Authored] public Image cardBackgroundImage = null!, cardImage = null!, cardFall = null!, cardFrame = null!;

    /// <summary>The stars for the rarity. The width depends on their number.</summary>
    [Authored] public RectTransform stars = null!;
    [Authored] public Image fiveElementIcon = null!, weaponTypeIcon = null!;
    [Authored] public Text nameText = null!, levelValueText = null!;
    [Authored] public SceneObject relationShipObj = null!;

    /// <summary>True if the badge for maximum favorability has a fixed position. If false, the badge is behind the unit's name.</summary>
    [Authored(Optional = true)] public bool hasFixedFavorabilityBadge;

    [Authored] public SceneObject fatigueGroup = null!;
    [Authored] public Image fatigueFace = null!, fatigueValue = null!, fatigueValue2 = null!;
    [Authored] public Image? fatigueValue_predict;

    /// <summary>Overlay on the fatigue icon and bar. It is visible while the unit is injured or dying.</summary>
    [Authored] public SceneObject injury = null!;

    /// <summary>Icons for the fatigue levels, from rested to exhausted.</summary>
    [Authored] public Sprite[] fatigueFaces = null!;

    /// <summary>
    /// True if the card is displayed as a part of the unit's team. It then shows only whether the unit is on an errand, and not its team or room.
    /// </summary>
    [Authored(Optional = true)] public bool isTeamCard;

    [Authored] public Image useStateImage = null!;
    [Authored] public Text useStateText = null!;
    [Authored] public SceneObject dropsBonus = null!;
    [Authored] public Text dropsBonusText = null!;
    [Authored] public Image dyingImage = null!;
    [Authored] public SceneObject unselectableMask = null!;
    [Authored] public Text unselectableMaskText = null!;

    /// <summary>Overlay with the unit's stats.</summary>
    [Authored] public SceneObject info = null!;
    [Authored] public Text infoNames = null!;
    [Authored] public Text hp = null!, atk = null!, def = null!, weight = null!, rng = null!, agi = null!, dex = null!, cri = null!, blc = null!, tan = null!;

    // Parts for an empty slot. They are null on cards that always show a unit.
    [Authored] public Image? _imgSpaLock, _imgSpaAdd;
    [Authored] public SceneObject? pressToAddObj, cardSpaNow;

    readonly LatestLoad picture = new();
    Tween? blinking, m_fatigueAnimation;

    static GameUISystem Pictures => GameManager.GetInstance()!.UISystem;

    public bool IsActiveHierarchy => Object.ActiveInHierarchy;

    public bool IsUsing => useStateImage.Object.ActiveSelf;

    public bool IsUnselectableMaskActive => unselectableMask.ActiveInHierarchy;

    /// <summary>Suffix for the asset name of the unit's picture: happy if selected, worried if dying or exhausted.</summary>
    string PictureSuffix => IsSelected ? "_joy" : IsWornOut ? "_worry" : "";

    bool IsWornOut => data is { DeadState: DeadState.Dying } || FatiguePreset.Instance.GetFace(data?.Fatigue ?? 0) == FatiguePreset.WornOutFace;

    public bool IsStrengthenValueMax => data!.IsCurrentStrengthenValueAllMax;

    /// <summary>Updates the card with the unit's current data. If the player no longer owns the unit, the card does not change.</summary>
    public override async Task UpdateAllState()
    {
        SetSlotShowInfoActive(data is not null);
        if (data is null)
        {
            await SetSBImage(0);
            return;
        }
        if (!User.SabrelNetwork.SabrelDict.TryGetValue(data.ID, out var unit)) return;
        data = unit;
        if (SabrelPreset.Instance.Find(unit.PresetID) is not { } row) return;
        SetSBName(row.name);
        SetRelationShip(unit.Favorability);
        SetFatigueValue(unit.Fatigue);
        SetDropBonus(unit.PresetID);
        SetLevel(unit.Level);
        SetLock(unit.Lock);
        SetWeaponTypeIcon(unit.PresetID);
        if (info.ActiveSelf) SetAttribute(unit);
        SetUseState(unit);
        SetDeadState(unit.DeadState);
        await SetSBImage(unit.PresetID);
    }

    public override Task UpdateAllFatigue()
    {
        if (data is null) return UpdateAllState();
        if (!User.SabrelNetwork.SabrelDict.TryGetValue(data.ID, out var unit)) return Task.CompletedTask;
        data = unit;
        SetFatigueValue(unit.Fatigue);
        SetDeadState(unit.DeadState);
        return Task.CompletedTask;
    }

    /// <param name="presetID">ID of the unit's character in the data table; 0 for an empty slot.</param>
    public Task SetSBImage(int presetID)
        => ShowPicture(presetID, "UI_0017_000_01", row => row.armoryIcon + PictureSuffix, static rarity => $"UI_0017_00{Math.Max(rarity - 1, 1)}_01");

    public Task SetSpaSBImage(int presetID)
        => ShowPicture(presetID, "recover_frame", static row => row.SpaIcon, static rarity => $"recover_chframe_{rarity}");

    public void SetStars(int rarity) => stars.ShowStars(rarity);

    public void SetLevel(int level) => levelValueText.Value = $"Lv.{level}";

    public void SetSBName(string name) => nameText.Value = name;

    public void SetWeaponTypeIcon(int presetID)
    {
        if (SabrelPreset.Instance.Find(presetID) is not { } row) return;
        fiveElementIcon.Sprite = Pictures.GetFiveElementSprite(row.Element);
        weaponTypeIcon.Sprite = Pictures.GetWeaponTypeSprite(row.Weapon);
    }

    public void SetAttribute(Sabrel unit)
    {
        foreach (var (text, total) in new (Text, Func<Sabrel, float>)[]
        {
            (hp, Tools.GetTotal_MaxHp), (atk, Tools.GetTotal_Atk), (def, Tools.GetTotal_Def), (weight, Tools.GetTotal_Weight), (rng, Tools.GetTotal_Rng),
            (agi, Tools.GetTotal_Agi), (dex, Tools.GetTotal_Dex), (blc, Tools.GetTotal_Blc), (tan, Tools.GetTotal_Tan),
        }) text.Value = $"{MathF.Round(total(unit))}";
        cri.Value = Tools.ReplaceCritcalNumbersWithPercentage($"{MathF.Round(Tools.GetTotal_Cri(unit))}");
    }

    /// <summary>Shows the badge if the unit's favorability is at its maximum of 100.</summary>
    public void SetRelationShip(float favorability)
    {
        relationShipObj.ActiveSelf = MathF.Abs(favorability - 100) <= 100 * 1e-6f;
        if (relationShipObj.ActiveSelf && !hasFixedFavorabilityBadge)
            relationShipObj.Rect.AnchoredPosition = nameText.Rect.AnchoredPosition + new Vector2(nameText.PreferredWidth + 4, 0);
    }

    public void SetFatigueValue(int fatigue)
    {
        var fraction = (float)fatigue / Sabrel.MostFatigue;
        (fatigueValue.FillAmount, fatigueValue2.FillAmount) = (fraction, fraction - 1);
        fatigueFace.Sprite = fatigueFaces[FatiguePreset.Instance.GetFace(fatigue)];
    }

    public void PlayFatigueAnimation(int oldFatigue, int targetFatigue)
    {
        KillFatigueAnimation();
        m_fatigueAnimation = Tweens.Value(oldFatigue, targetFatigue, FatigueSeconds, fatigue => SetFatigueValue((int)fatigue)).For(this);
    }

    public void KillFatigueAnimation() => m_fatigueAnimation?.Stop();

    /// <summary>Shows the fatigue that the unit will have after the planned battles. The bar blinks if this is more than the current fatigue.</summary>
    public void SetFatigueValue_predict(int fatigue)
    {
        if (fatigueValue_predict is not { } bar) return;
        Tweens.Stop(bar);
        bar.Object.ActiveSelf = true;
        bar.FillAmount = (float)fatigue / Sabrel.MostFatigue;
        bar.Color = predicted;
        if (bar.FillAmount > fatigueValue.FillAmount) bar.ColorTo(Color.White, 0.3f).With(Ease.InOutCubic).Repeat(backAndForth: true);
    }

    /// <summary>Shows whether the unit is on an errand, in a team or in a dormitory room.</summary>
    public void SetUseState(Sabrel? unit)
    {
        var id = unit?.ID ?? 0;
        var isAway = id != 0 && User.ErrandNetwork.errandDict.Values.Any(errand => errand.SBIDs.Contains(id));
        var team = id == 0 ? null : User.TeamNetwork.teamList.FirstOrDefault(team => team.GetMembers().Contains(id));
        var room = id == 0 ? -1 : User.DormNetwork.dormList.FindIndex(room => room.CharacterList.Contains(id));
        useStateImage.Object.ActiveSelf = isAway || !isTeamCard && (team is not null || room >= 0);
        if (!useStateImage.Object.ActiveSelf) return;
        useStateImage.Sprite = Pictures.GetUsedStateSprite(!isAway);
        (useStateText.Value, useStateText.Color) = isAway ? (Tools.GetSystemText(SystemText.Erranding), awayColor)
            : team is not null ? ($"{Tools.GetSystemText(SystemText.TeamFormation)}{team.TeamIndex + 1}", placeColor)
            : ($"{Tools.GetSystemText(SystemText.Dorm)}{room + 1}", placeColor);
    }

    /// <summary>Shows the unit's drop bonus in the current stage, if the list of units is opened with this option.</summary>
    public void SetDropBonus(int presetID)
        => SetDropsBonus(MainManager.GetInstance()?.characterListUIControl.OrNull()?.characterListView.isDropsBonus == true
            ? StageRules.GetDropBonus(StageRules.Current, presetID) : "");

    /// <param name="bonus">Text of the bonus; empty to hide it.</param>
    public void SetDropsBonus(string bonus) => (dropsBonus.ActiveSelf, dropsBonusText.Value) = (bonus != "", bonus);

    public void SetDeadState(DeadState state)
    {
        injury.ActiveSelf = state != DeadState.None;
        if (state == DeadState.Dying && dyingImage.Object.ActiveSelf) return;
        dyingImage.Object.ActiveSelf = state == DeadState.Dying;
        blinking?.Stop();
        if (state != DeadState.Dying) return;
        dyingImage.Color = dying;
        blinking = new Sequence().Append(dyingImage.ColorTo(fading, BlinkSeconds)).Append(dyingImage.ColorTo(dying, BlinkSeconds)).Pause(BlinkSeconds).Repeat().For(this);
    }

    public void SetInfo(bool isShown)
    {
        info.ActiveSelf = isShown;
        // Hide the status badge while the stats are visible. It is wider than the card and would stick out.
        useStateImage.Alpha = isShown ? 0 : 1;
        if (!isShown || data is null) return;
        infoNames.Value = string.Join('\n', valueNames.Select(Tools.GetSystemText));
        SetAttribute(data);
    }

    public void SetUnselectableMask(bool isShown) => unselectableMask.ActiveSelf = isShown;

    public void SetUnselectableMaskText(string text) => unselectableMaskText.Value = text;

    public void SetSpaLock(bool isShown) => _imgSpaLock.OrNull()?.Object.ActiveSelf = isShown;

    public void SetAddIcon(bool isShown) => _imgSpaAdd.OrNull()?.Object.ActiveSelf = isShown;

    public void SetPressToAddObj(bool isShown) => pressToAddObj.OrNull()?.ActiveSelf = isShown;

    public void SetCardSpaNowActive(bool isShown) => cardSpaNow.OrNull()?.ActiveSelf = isShown;

    /// <summary>Shows or hides the unit's details. They are hidden for an empty slot.</summary>
    public void SetSlotShowInfoActive(bool isShown)
    {
        nameText.Object.ActiveSelf = levelValueText.Object.ActiveSelf = fatigueGroup.ActiveSelf = fiveElementIcon.Object.ActiveSelf = weaponTypeIcon.Object.ActiveSelf = isShown;
        if (!isShown)
        {
            relationShipObj.ActiveSelf = useStateImage.Object.ActiveSelf = dropsBonus.ActiveSelf = false;
            SetLock(false);
        }
        dyingImage.Object.ActiveSelf = false;
    }

    protected override void OnSelectedChanged()
    {
        if (data is not null) SetSBImage(data.PresetID).Forget();
    }

    protected override void GameObjectInit()
    {
        SetSpaLock(false);
        SetAddIcon(false);
        SetStars(0);
    }

    async Task ShowPicture(int presetID, string empty, Func<SabrelPreset, string> key, Func<int, string> background)
    {
        var row = SabrelPreset.Instance.Find(presetID);
        cardBackgroundImage.Sprite = Pictures.GetCommonSprite(row is null ? empty : background(row.rarity));
        cardFrame.Sprite = row is null ? null : Pictures.GetCommonSprite($"UI_0018_00{Math.Max(row.rarity - 1, 1)}_02");
        cardFrame.Enabled = cardFall.Enabled = cardImage.Enabled = row is not null;
        SetAddIcon(row is null);
        SetStars(row?.rarity ?? 0);
        if (row is null) picture.Cancel();
        else await picture.Run(AddressableTools.LoadAssetSpriteAsync(key(row), ReleaseMode.DontRelease), sprite => cardImage.Sprite = sprite);
    }
}
