namespace Kelto.MainScene;

/// <summary>
/// Window in which the player selects one of several permanent upgrades for a step of the unit's reform. The options form an arc, with the selected one in the
/// middle.
/// </summary>
public sealed class ReformContentUI : Component
{
    const float StepSeconds = 0.2f, SelectedScale = 1.3f;
    const int MiddlePosition = 4, MaxVisible = 7;

    /// <summary>Time between the animation of a newly unlocked accessory slot and the result window, in seconds.</summary>
    const double ResultDelay = 1;

    /// <summary>Positions of the options on the arc, relative to its centre. Options at the first and the last position are invisible.</summary>
    static readonly Vector2[] arcPositions = [new(-670, 0), new(-580, -170), new(-400, -270), new(-200, -330), new(0, -350), new(200, -330), new(400, -270), new(580, -170), new(670, 0)];

    [Authored] public Text ReformStageText = null!, reformContentTitleText = null!, reformContentText = null!;
    [Authored] public Text[] names = null!, values = null!;
    [Authored] public FullBodyPicture unitPicture = null!;
    [Authored] public ReformTag tag = null!;
    [Authored] public MaterialSlot material = null!;
    [Authored] public SceneObject requirementField = null!;

    /// <summary>Replaces the cost if the player has already done this reform step and can now change the option for free.</summary>
    [Authored] public Text freeNote = null!;
    [Authored] public Text InfoCoinNowText = null!, InfoCoinChangeText = null!;
    [Authored] public Button ConfirmReformBtn = null!, close = null!;

    Rows<ReformTag>? tags;
    Rows<MaterialSlot>? materials;
    ReformContentsPreset[] choices = [];
    Sabrel unit = null!;
    ReformPreset row = null!;
    int number, selectedIndex;
    float scroll;

    static CharacterToolUI Page => CharacterToolUIControl.GetInstance()!.m_characterToolUIView;

    /// <summary>True if the unit has already done this reform step. The player can then only change the selected option.</summary>
    bool IsDone => number <= unit.ReformState;

    ReformContentsPreset? CurrentOption => ReformContentsPreset.Instance.Find(unit.ReformContentArray[number - 1]);

    public void Open(Sabrel owner, ReformPreset step, int stepNumber)
    {
        tags ??= new Rows<ReformTag>(tag);
        materials ??= new Rows<MaterialSlot>(material);
        (unit, row, number) = (owner, step, stepNumber);
        choices = ReformContentsPreset.Instance.GetReformContentsPresetsByIDArray(row.contents);
        unitPicture.Show(CharacterToolUIControl.GetInstance()!.m_sbInfo!.cgName).Forget();
        ReformStageText.Value = string.Format(Tools.GetSystemText(SystemText.ReformOpenStage), number);
        foreach (var (label, text) in names.Zip(ReformTexts.StatNames)) label.Value = Tools.GetSystemText(text);
        tags.Clear();
        foreach (var (index, choice) in choices.Index()) tags.Add().Show(choice, isCurrent: choice == CurrentOption, () => SelectOption(index, StepSeconds));

        requirementField.ActiveSelf = !IsDone;
        freeNote.Value = CurrentOption is null ? "" : $"現在是「{CurrentOption.name}」，換一個方向不花材料。";
        var coins = Tools.GetCurrencyCount(Currency.Coin);
        var canPay = MaterialSlot.Fill(materials, row.material, row.quantity) & coins >= row.coin;
        InfoCoinNowText.Value = $"{coins}";
        InfoCoinChangeText.Value = coins < row.coin ? $"<color=#FF2931>{coins - row.coin}</color>" : $"{coins - row.coin}";
        ConfirmReformBtn.Interactable = canPay;
        ConfirmReformBtn.Clicked = Confirm;
        close.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        var current = Array.IndexOf(choices, CurrentOption);
        SelectOption(current >= 0 ? current : Math.Min(choices.Length, MaxVisible) / 2, 0);
    }

    protected override void OnCreated() => User.UserNetworkEvent.ResourcesUpdate.Register(() =>
    {
        if (Object.ActiveInHierarchy) Open(unit, row, number);
    });

    void SelectOption(int index, float seconds)
    {
        selectedIndex = index;
        if (IsDone) ConfirmReformBtn.Interactable = choices[index] != CurrentOption;
        var (choice, now) = (choices[index], ReformTexts.GetBonuses(CurrentOption));
        (reformContentTitleText.Value, reformContentText.Value) = (choice.name, ReformTexts.GetStatusTotal(choice));
        foreach (var (attribute, basic) in ReformTexts.GetBasicStats(unit).Index())
            values[attribute].Value = ReformTexts.CombineStatus(attribute, basic, ReformTexts.GetBonuses(choice)[attribute] - now[attribute]);
        Tweens.Stop(this);
        var (from, distance) = (scroll, seconds == 0 ? index - scroll : Wrap(index - scroll));
        if (seconds == 0) ScrollTo(index);
        else Tweens.Value(0, 1, seconds * MathF.Max(1, MathF.Abs(distance)), fraction => ScrollTo(from + distance * fraction)).With(Ease.InOutCubic).For(this);
    }

    /// <summary>
    /// Moves the options along the arc. <paramref name="center"/> is the index of the option in the middle; 1.5 is halfway between options 1 and 2.
    /// </summary>
    void ScrollTo(float center)
    {
        scroll = center;
        for (var i = 0; i < choices.Length; i++)
        {
            var offset = Math.Clamp(Wrap(i - center), -MiddlePosition, MiddlePosition);
            var (left, fraction) = ((int)MathF.Floor(offset) + MiddlePosition, offset - MathF.Floor(offset));
            var (rect, group) = (tags![i].Object.Rect, tags[i].Object.GetOrAdd<Group>());
            rect.AnchoredPosition = Vector2.Lerp(arcPositions[left], arcPositions[Math.Min(left + 1, arcPositions.Length - 1)], fraction);
            rect.LocalScale = new Vector3(1 + (SelectedScale - 1) * MathF.Max(0, 1 - MathF.Abs(offset)));
            group.Alpha = Math.Clamp(MiddlePosition - MathF.Abs(offset), 0, 1);
            tags[i].SetChosen(i == selectedIndex);
        }
    }

    /// <summary>
    /// Shortens a distance between two options on the arc, counted in options. With <see cref="MaxVisible"/> or more options, the arc is a ring: the last
    /// option is only 1 away from the first.
    /// </summary>
    float Wrap(float distance) => choices.Length < MaxVisible ? distance : distance - choices.Length * MathF.Round(distance / choices.Length);

    /// <summary>Starts the reform. A new step costs materials, so the player must confirm it first.</summary>
    void Confirm()
    {
        if (IsDone)
        {
            Reform().Forget();
            return;
        }
        var text = $"{choices[selectedIndex].name}\n{ReformTexts.GetPlainText(choices[selectedIndex])}";
        var note = new GrowthConfirmation(ReformStageText.Value, text) { Materials = row.material, Quantities = row.quantity, Coins = row.coin };
        Page.window.Open(note, () => Reform().Forget());
    }

    async Task Reform()
    {
        var (content, old, slotCount, values) = (choices[selectedIndex], CurrentOption, unit.AccessoryUnlockedSlotCount, GrowthResult.GetStats(unit));
        ConfirmReformBtn.Interactable = false;
        var request = new SabrelReformRequest { ReformSBID = unit.ID, ReformSlot = number, ReformContentID = content.ID };
        var isDone = await LoadUI.Cover(() => User.SabrelNetwork.ReformSB(request));
        if (IsDestroyed) return;
        if (!isDone)
        {
            ConfirmReformBtn.Interactable = true;
            return;
        }
        Object.ActiveSelf = false;
        CharacterToolUIControl.GetInstance()!.Refresh();
        CharacterToolUIControl.GetInstance()!.PlayVoice_Strengthen();
        var now = User.SabrelNetwork.SabrelDict[unit.ID];
        var newSlot = now.AccessoryUnlockedSlotCount > slotCount ? Page.m_accessorySlots[slotCount] : null;
        var text = string.Format(Tools.GetSystemText(SystemText.ReformDoneMsg), SabrelPreset.Instance.Find(unit.PresetID)?.name, content.name);
        var growth = new GrowthResultData(Tools.GetSystemText(SystemText.ReformDone), text, values) { ReformOptions = (old, content), ChangedPart = Page.GetReformStep(number),
            HasNewSlot = newSlot is not null };
        await LoadUI.Cover(() => Page.result.Prepare(CharacterToolUIControl.GetInstance()!.m_sbInfo!.cgName));
        Page.reformCeremony.Play([content.name, ReformTexts.GetPlainText(content)], [await ReformContentsPreset.Instance.GetIconSprite(content.ID)],
            [GrowthCeremony.GetCenter(Page.GetReformStep(number))], () => ShowResult(growth, now, newSlot).Forget());
    }

    /// <summary>Shows the newly unlocked accessory slot, if there is one, and then opens the result window.</summary>
    static async Task ShowResult(GrowthResultData growth, Sabrel unit, EquipSlotUI? newSlot)
    {
        if (newSlot is not null)
        {
            newSlot.PlayUnlockAnimation();
            await MainThread.Delay(ResultDelay);
        }
        // During the delay, the player may have left the page or switched to another unit.
        if (CharacterToolUIControl.GetInstance() is { m_characterToolUIView: { activeInHierarchy: true } page } shown && shown.m_sbInfo?.sabrel?.ID == unit.ID)
            page.result.Open(growth, unit);
    }
}
