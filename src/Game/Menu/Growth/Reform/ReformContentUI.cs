namespace Kelto.MainScene;

/// <summary>Window in which the player selects an option for a reform step. The options form an arc, with the selected one in the middle.</summary>
public sealed class ReformContentUI : Component
{
    const float StepSeconds = 0.2f, ChosenSize = 1.3f;
    const int Middle = 4, MostAtOnce = 7;

    /// <summary>Time between the animation of a newly unlocked accessory slot and the result window, in seconds.</summary>
    const double SecondsToSee = 1;

    /// <summary>Positions of the options on the arc, relative to its centre. Options at the first and the last position are invisible.</summary>
    static readonly Vector2[] places = [new(-670, 0), new(-580, -170), new(-400, -270), new(-200, -330), new(0, -350), new(200, -330), new(400, -270), new(580, -170), new(670, 0)];

    [Authored] public Text ReformStageText = null!, reformContentTitleText = null!, reformContentText = null!;
    [Authored] public Text[] names = null!, values = null!;
    [Authored] public FullBodyPicture she = null!;
    [Authored] public ReformTag tag = null!;
    [Authored] public MaterialSlot material = null!;
    [Authored] public SceneObject requirementField = null!;

    /// <summary>Replaces the cost if the step is already done. The player can then change the option for free.</summary>
    [Authored] public Text freeNote = null!;
    [Authored] public Text InfoCoinNowText = null!, InfoCoinChangeText = null!;
    [Authored] public Button ConfirmReformBtn = null!, close = null!;

    Rows<ReformTag>? tags;
    Rows<MaterialSlot>? materials;
    ReformContentsPreset[] choices = [];
    Sabrel unit = null!;
    ReformPreset row = null!;
    int number, chosen;
    float scroll;

    static CharacterToolUI Page => CharacterToolUIControl.GetInstance()!.m_characterToolUIView;

    /// <summary>True if the step is already done. The player can then only change its option.</summary>
    bool IsDone => number <= unit.ReformState;

    ReformContentsPreset? Now => ReformContentsPreset.Instance.Find(unit.ReformContentArray[number - 1]);

    public void Open(Sabrel owner, ReformPreset step, int stepNumber)
    {
        tags ??= new Rows<ReformTag>(tag);
        materials ??= new Rows<MaterialSlot>(material);
        (unit, row, number) = (owner, step, stepNumber);
        choices = ReformContentsPreset.Instance.GetReformContentsPresetsByIDArray(row.contents);
        she.Show(CharacterToolUIControl.GetInstance()!.m_sbInfo!.cgName).Forget();
        ReformStageText.Value = string.Format(Tools.GetSystemText(SystemText.ReformOpenStage), number);
        foreach (var (label, text) in names.Zip(ReformTexts.Names)) label.Value = Tools.GetSystemText(text);
        tags.Clear();
        foreach (var (index, choice) in choices.Index()) tags.Add().Show(choice, isPresent: choice == Now, () => Choose(index, StepSeconds));

        requirementField.ActiveSelf = !IsDone;
        freeNote.Value = Now is null ? "" : $"現在是「{Now.name}」，換一種做法不花材料。";
        var coins = Tools.GetCurrencyCount(Currency.Coin);
        var canPay = MaterialSlot.Fill(materials, row.material, row.quantity) & coins >= row.coin;
        (InfoCoinNowText.Value, InfoCoinChangeText.Value) = ($"{coins}", coins < row.coin ? $"<color=#FF2931>{coins - row.coin}</color>" : $"{coins - row.coin}");
        ConfirmReformBtn.Interactable = canPay;
        ConfirmReformBtn.Clicked = Confirm;
        close.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        var present = Array.IndexOf(choices, Now);
        Choose(present >= 0 ? present : Math.Min(choices.Length, MostAtOnce) / 2, 0);
    }

    protected override void OnCreated() => User.UserNetworkEvent.ResourcesUpdate.Register(() =>
    {
        if (Object.ActiveInHierarchy) Open(unit, row, number);
    });

    void Choose(int index, float seconds)
    {
        chosen = index;
        if (IsDone) ConfirmReformBtn.Interactable = choices[index] != Now;
        var (choice, now) = (choices[index], ReformTexts.BonusesOf(Now));
        (reformContentTitleText.Value, reformContentText.Value) = (choice.name, ReformTexts.GetStatusTotal(choice));
        foreach (var (attribute, basic) in ReformTexts.BasicsOf(unit).Index())
            values[attribute].Value = ReformTexts.CombineStatus(attribute, basic, ReformTexts.BonusesOf(choice)[attribute] - now[attribute]);
        Tweens.Stop(this);
        var (from, way) = (scroll, seconds == 0 ? index - scroll : Wrap(index - scroll));
        if (seconds == 0) Roll(index);
        else Tweens.Value(0, 1, seconds * MathF.Max(1, MathF.Abs(way)), share => Roll(from + way * share)).With(Ease.InOutCubic).For(this);
    }

    /// <summary>
    /// Moves the options along the arc. <paramref name="place"/> is the index of the option in the middle; 1.5 is halfway between options 1 and 2.
    /// </summary>
    void Roll(float place)
    {
        scroll = place;
        for (var i = 0; i < choices.Length; i++)
        {
            var away = Math.Clamp(Wrap(i - place), -Middle, Middle);
            var (left, share) = ((int)MathF.Floor(away) + Middle, away - MathF.Floor(away));
            var (rect, group) = (tags![i].Object.Rect, tags[i].Object.GetOrAdd<Group>());
            rect.AnchoredPosition = Vector2.Lerp(places[left], places[Math.Min(left + 1, places.Length - 1)], share);
            rect.LocalScale = new Vector3(1 + (ChosenSize - 1) * MathF.Max(0, 1 - MathF.Abs(away)));
            group.Alpha = Math.Clamp(Middle - MathF.Abs(away), 0, 1);
            tags[i].SetChosen(i == chosen);
        }
    }

    /// <summary>
    /// Returns the shortest distance to an option, as a number of options. If there are at least <see cref="MostAtOnce"/> options, they form a ring, in which
    /// the first option follows the last one.
    /// </summary>
    float Wrap(float way) => choices.Length < MostAtOnce ? way : way - choices.Length * MathF.Round(way / choices.Length);

    /// <summary>Starts the reform. A new step costs materials, so the player must confirm it first.</summary>
    void Confirm()
    {
        if (IsDone)
        {
            Reform().Forget();
            return;
        }
        var text = $"{choices[chosen].name}\n{ReformTexts.Plain(choices[chosen])}";
        var note = new GrowthNote(ReformStageText.Value, text) { Materials = row.material, Quantities = row.quantity, Coins = row.coin };
        Page.window.Open(note, () => Reform().Forget());
    }

    async Task Reform()
    {
        var (content, old, places, values) = (choices[chosen], Now, unit.AccessoryUnlockedSlotCount, GrowthResult.ValuesOf(unit));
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
        var newPlace = now.AccessoryUnlockedSlotCount > places ? Page.m_accessorySlots[places] : null;
        var text = string.Format(Tools.GetSystemText(SystemText.ReformDoneMsg), SabrelPreset.Instance.Find(unit.PresetID)?.name, content.name);
        var growth = new Growth(Tools.GetSystemText(SystemText.ReformDone), text, values) { Contents = (old, content), Place = Page.StepOf(number), HasNewPlace = newPlace is not null };
        await LoadUI.Cover(() => Page.result.Prepare(CharacterToolUIControl.GetInstance()!.m_sbInfo!.cgName));
        Page.reformCeremony.Play([content.name, ReformTexts.Plain(content)], [await ReformContentsPreset.Instance.GetIconSprite(content.ID)],
            [GrowthCeremony.MiddleOf(Page.StepOf(number))], () => Tell(growth, now, newPlace).Forget());
    }

    /// <summary>Shows the newly unlocked accessory slot, if there is one, and then opens the result window.</summary>
    static async Task Tell(Growth growth, Sabrel unit, EquipSlotUI? newPlace)
    {
        if (newPlace is not null)
        {
            newPlace.CelebrateOpening();
            await MainThread.Delay(SecondsToSee);
        }
        // During the delay, the player may have left the page or switched to another unit.
        if (CharacterToolUIControl.GetInstance() is { m_characterToolUIView: { activeInHierarchy: true } page } shown && shown.m_sbInfo?.sabrel?.ID == unit.ID)
            page.result.Open(growth, unit);
    }
}
