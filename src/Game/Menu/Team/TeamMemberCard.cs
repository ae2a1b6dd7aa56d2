/*
 * Draws one team slot from a unit and the selected page, and passes taps, long presses and the
 * remove button on to handlers that receive the slot number. Show first sets what is visible, then
 * stops if the slot is empty, and otherwise fills in pictures, name, fatigue and the page's
 * details. It can be called again at any time with another unit, so each call must also undo what
 * the previous unit left visible.
 */
namespace Kelto.MainScene;

/// <summary>Card of one team slot. It shows the unit with its stats or accessories, or an empty slot.</summary>
public sealed class TeamMemberCard : Component
{
    const int MaxFavorability = 100;

    [Authored] public Image background = null!, home = null!, CharacterImage = null!, FrontImage = null!, DyingImage = null!;
    [Authored] public SceneObject status = null!, abilities = null!, equips = null!, addMemberText = null!;
    [Authored] public Text nameText = null!, levelValue = null!, names = null!, values = null!;
    [Authored] public Image weaponElement = null!, weaponType = null!, fatigueFace = null!, fatigueBarFill = null!, fatigueBarFill2 = null!;
    [Authored] public Sprite[] fatigueFaces = null!;

    /// <summary>Overlay on the fatigue icon and bar. It is visible while the unit is injured or dying.</summary>
    [Authored] public SceneObject injury = null!;
    [Authored] public RectTransform stars = null!;

    /// <summary>Badge behind the unit's name. It is visible if the unit's favorability is at its maximum.</summary>
    [Authored] public SceneObject relationShipObj = null!;
    [Authored] public SceneObject dropsBonus = null!;
    [Authored] public Text dropsBonusText = null!;
    [Authored] public EquipSlotUI[] equipSlots = null!;
    [Authored] public Button cancelButton = null!;
    [Authored] public ButtonEvent press = null!;
    [Authored] public PointerEvents drags = null!;

    readonly LatestLoad portrait = new();

    /// <summary>Team slot of this card, from 0.</summary>
    public int index { get; set; }

    /// <summary>
    /// The handlers read index when they fire, not when they are set, so they stay correct after a
    /// drag has moved the card to another slot.
    /// </summary>
    public void SetEvents(Action<int> tap, Action<int> longPress, Action<int> clear)
    {
        press.SetPressEvent(() => tap(index), () => longPress(index));
        cancelButton.Clicked = () => clear(index);
    }

    public void Show(Sabrel? unit, TeamUI.TeamInfoToggleState page)
    {
        // A unit without a preset row is treated like an empty slot.
        var row = unit is null ? null : SabrelPreset.Instance.Find(unit.PresetID);
        var pictures = GameManager.GetInstance()!.UISystem;
        var isThere = row is not null;
        // Rarities 1 and 2 share the first background: both give UI_0018_001_01, while rarity 5
        // gives UI_0018_004_01.
        background.Sprite = pictures.GetCommonSprite(isThere ? $"UI_0018_00{Math.Max(row!.rarity - 1, 1)}_01" : "party_empty");
        home.Object.ActiveSelf = CharacterImage.Object.ActiveSelf = FrontImage.Object.ActiveSelf = status.ActiveSelf = isThere;
        addMemberText.ActiveSelf = !isThere;
        abilities.ActiveSelf = isThere && page == TeamUI.TeamInfoToggleState.Ability;
        equips.ActiveSelf = isThere && page == TeamUI.TeamInfoToggleState.Equip;
        cancelButton.Object.ActiveSelf = stars.Object.ActiveSelf = isThere && page == TeamUI.TeamInfoToggleState.Team;
        ShowDying(unit?.DeadState == DeadState.Dying);
        dropsBonusText.Value = StageRules.GetDropBonus(StageRules.Current, row?.ID ?? 0);
        dropsBonus.ActiveSelf = dropsBonusText.Value != "";
        // This must come before the return below, or a load still running for the previous unit
        // could finish on an empty card.
        portrait.Cancel();
        if (row is null || unit is null) return;

        FrontImage.Sprite = pictures.GetCommonSprite($"UI_0018_00{Math.Max(row.rarity - 1, 1)}_02");
        // Both pictures are awaited together and set in one step, so the card does not mix two
        // units. The results have the order of the keys: home first, then the character.
        portrait.Run(Task.WhenAll(((string[])[row.home, row.formationIcon]).Select(static key => AddressableTools.LoadAssetSpriteAsync(key))),
            found => (home.Sprite, CharacterImage.Sprite) = (found[0], found[1])).Forget();
        (nameText.Value, levelValue.Value) = (row.name, $"Lv.{unit.Level}");
        relationShipObj.ActiveSelf = unit.Favorability >= MaxFavorability;
        // The badge is placed after the end of the name, so the name must already be set when its
        // width is read.
        relationShipObj.Rect.AnchoredPosition = nameText.Rect.AnchoredPosition + new Vector2(nameText.PreferredWidth + 6, 8);
        weaponElement.Sprite = pictures.GetFiveElementSprite(row.Element);
        weaponType.Sprite = pictures.GetWeaponTypeSprite(row.Weapon);
        stars.ShowStars(row.rarity);
        fatigueFace.Sprite = fatigueFaces[FatiguePreset.Instance.GetFace(unit.Fatigue)];
        // Fatigue can exceed MostFatigue, and the second bar shows the excess. At 1.5 times
        // MostFatigue, the first bar gets 1.5 and the second 0.5; below MostFatigue, the second
        // gets a negative value.
        var tired = (float)unit.Fatigue / Sabrel.MostFatigue;
        (fatigueBarFill.FillAmount, fatigueBarFill2.FillAmount) = (tired, tired - 1);
        injury.ActiveSelf = unit.DeadState != DeadState.None;
        // The flags set above decide this, so totals are computed only while their page is
        // visible.
        if (abilities.ActiveSelf) ShowAbilities(unit);
        if (equips.ActiveSelf)
            foreach (var slot in equipSlots) slot.Show(unit);
    }

    void ShowDying(bool isDying)
    {
        // Show runs on every refresh; without this check, the fade would restart each time.
        if (DyingImage.Object.ActiveSelf == isDying) return;
        DyingImage.Object.ActiveSelf = isDying;
        // Stops the endless fade when the unit is no longer dying.
        Tweens.Stop(DyingImage);
        if (isDying) DyingImage.FadeTo(0.25f, 1).With(Ease.InOutSine).Repeat(backAndForth: true);
    }

    /// <summary>
    /// Names and values go into two separate texts, built from the same rows so that their lines
    /// match. Add a stat here and it appears in both.
    /// </summary>
    void ShowAbilities(Sabrel unit)
    {
        (SystemText Name, Func<Sabrel, float> Total)[] rows =
        [
            (SystemText.Hp, Tools.GetTotal_MaxHp), (SystemText.Attack, Tools.GetTotal_Atk), (SystemText.Defence, Tools.GetTotal_Def), (SystemText.Weight, Tools.GetTotal_Weight),
            (SystemText.AtkDistance, Tools.GetTotal_Rng), (SystemText.Agility, Tools.GetTotal_Agi), (SystemText.Dexterity, Tools.GetTotal_Dex), (SystemText.Critical, Tools.GetTotal_Cri),
            (SystemText.Balance, Tools.GetTotal_Blc), (SystemText.Explore, Tools.GetTotal_Tan),
        ];
        names.Value = string.Join('\n', rows.Select(static row => Tools.GetSystemText(row.Name)));
        // Round takes halves to the nearest even number, so 10.5 becomes 10 and 11.5 becomes 12.
        values.Value = string.Join('\n', rows.Select(row => Write(row.Name, $"{MathF.Round(row.Total(unit))}")));

        static string Write(SystemText name, string value) => name == SystemText.Critical ? Tools.ReplaceCritcalNumbersWithPercentage(value) : value;
    }
}
