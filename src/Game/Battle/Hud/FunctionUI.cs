namespace Kelto.BattleScene;

/// <summary>The player's buttons in a battle, and the pointers over whose turn it is and over her target.</summary>
public sealed partial class FunctionUI : BattlePanel
{
    /// <summary>So far from the camera the pointers have their full size.</summary>
    const float pointerScale = 6;
    const float HighTip = -34, LowTip = -150;

    /// <summary>Half of a chief's gauge.</summary>
    const float Gauge = 450;

    /// <summary>How far apart the places are that the button may take which lets an ultimate loose.</summary>
    const float ButtonStep = 66;

    /// <summary>How much of the canvas panels and tips take at its lower and upper edges.</summary>
    const float LowerPanels = 320, UpperPanels = 230;

    static readonly float[] m_speedMultipliers = [1, 2, 3];

    readonly Dictionary<Button, bool> btnAvailableDict = [];
    Sprite? auto_on, auto_off;
    Button optionBtn = null!, speedBtn = null!, ultSkillBtn = null!, standByBtn = null!;
    Button UltimateCheckButton = null!, UltimateCancelButton = null!;
    Image autoBtnImg = null!;
    Text speedText = null!, textWave = null!, ultimateTip = null!;
    SceneObject ultimateCancelObject = null!;

    /// <summary>Where the button that lets an ultimate loose stands, from the middle of its target; null until it has found a place.</summary>
    Vector2? checkSide;

    /// <summary>What the player is told to do.</summary>
    RectTransform tips = null!;
    RectTransform nowPointerTransform = null!, targetPointerTransform = null!, mainButtons = null!;
    Character? nowPointerCharacter, targetPointerCharacter;
    int currentSpeedIndex;

    public Button autoBtn { get; private set; } = null!;

    static UserConfig Config => GameManager.GetInstance()!.UserConfig!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        var sprites = await Task.WhenAll(AddressableTools.LoadAssetSpriteAsync("auto_on_icn", ReleaseMode.DontRelease), AddressableTools.LoadAssetSpriteAsync("auto_off_icn", ReleaseMode.DontRelease));
        (auto_on, auto_off) = (sprites[0], sprites[1]);
        (nowPointerTransform, targetPointerTransform) = (Find("NowPointer").Rect, Find("TargetPointer").Rect);
        mainButtons = Find("TopLeftButtonGroup").Rect;
        (optionBtn, autoBtn, speedBtn) = (FindButton("TopLeftButtonGroup/Option"), FindButton("TopLeftButtonGroup/Auto"), FindButton("TopLeftButtonGroup/Speed"));
        (autoBtnImg, speedText, textWave) = (autoBtn.Object.Child("Image")!.Get<Image>()!, speedBtn.Object.Child("Text")!.Get<Text>()!, Find("TopLeftButtonGroup/Wave").Get<Text>()!);
        (ultSkillBtn, standByBtn) = (FindButton("BottomButtonGroup/Skill"), FindButton("BottomButtonGroup/StandBy"));
        (UltimateCheckButton, UltimateCancelButton, ultimateCancelObject) = (FindButton("UltimateCheckButton"), FindButton("UltimateCancelButton"), Find("UltimateCancelText"));

        (tips, ultimateTip) = (Find("Tips").Rect, Find("Tips/Ultimate/Text").Get<Text>()!);
        cheers = Find("TopRightButtonGroup").Get<CheerUpButtons>()!;

        var access = TutorialControlManager.Instance?.AccessControl;
        access?.InitBlocker(TutorialAccessType.AutoBattle, autoBtn.Object, autoBtn.Get<Image>()!, autoBtnImg);
        access?.InitBlocker(TutorialAccessType.BattleTimer, speedBtn.Object, speedBtn.Get<Image>()!, speedText);
        speedBtn.Clicked = SpeedBtnEvent;
        currentSpeedIndex = Array.IndexOf(m_speedMultipliers, Config.battleSpeed);
        // A file that somebody has changed may hold any speed, and another player on this device may have chosen one from which the button does not lead back yet.
        if (currentSpeedIndex < 0 || access?.HasAccess(TutorialAccessType.BattleTimer) == false) SetSpeed(0);
        speedText.Value = $"x{m_speedMultipliers[currentSpeedIndex]}";
        standByBtn.Object.Child("Text")!.Get<Text>()!.Value = Tools.GetSystemText(SystemText.Standby);
        UltimateCheckButton.Clicked = Confirm;
        UltimateCancelButton.Clicked = () =>
        {
            SetUltimateCheckButtonActive(false);
            BattleManager.GetInstance()!.ChangeState(new ClickEnemyBattleState());
        };
        InitButtonAvailable();
        HideButtons();
        SetUltimateCheckButtonActive(false);
        SetActiveUltimateCancelText(false);
        SetWaveTextVisibility(false);
        HideNowPointer();
        HideTargetPointer();
        Show(false);

        SceneObject Find(string path) => rootUI!.Child(path)!;
        Button FindButton(string path) => Find(path).Get<Button>()!;
    }

    public override void Update()
    {
        if (GetUltimateCheckButtonActive() && BattleManager.GetInstance()?.Fight.LastClickTarget is { } target) PlaceUltimateButtons(target);
        ShowTip();
        Follow(nowPointerTransform, nowPointerCharacter);
        Follow(targetPointerTransform, targetPointerCharacter);
    }

    // ---- what the buttons do

    public void SetAutoButton(Action i_act) => autoBtn.Clicked = i_act;

    public void SetAutoButtonSprite(bool i_on) => autoBtnImg.Sprite = i_on ? auto_on : auto_off;

    public void SetOptionButtonListener(Action i_act) => optionBtn.Clicked += i_act;

    public void SetUltSkillButtonListener(Action UltSkillBtnEvent) => ultSkillBtn.Clicked = UltSkillBtnEvent;

    public void SetStandByButtionListioner(Action act) => standByBtn.Clicked = act;

    public void SpeedBtnEvent() => SetSpeed((currentSpeedIndex + 1) % m_speedMultipliers.Length);

    /// <param name="i_speedIndex">0 to 2. The player's next battles keep it.</param>
    public void SetSpeed(int i_speedIndex)
    {
        currentSpeedIndex = i_speedIndex;
        var speed = m_speedMultipliers[i_speedIndex];
        Config.battleSpeed = GameTime.CurrentTimeScaleRecord = speed;
        GameTime.SetTimeScale(speed);
        speedText.Value = $"x{speed}";
    }

    // ---- which of them are there

    public void HideButtons()
    {
        SetUltSkillButton(false);
        SetStandbyButton(false);
    }

    public void SetUltSkillButton(bool enable) => SetButtonActive(ultSkillBtn, enable);

    public void SetStandbyButton(bool enable) => SetButtonActive(standByBtn, enable);

    public bool IsStandbyButtonActive() => standByBtn.Object.ActiveInHierarchy;

    public void InitButtonAvailable()
    {
        foreach (var button in (Button[])[speedBtn, autoBtn, optionBtn, standByBtn, ultSkillBtn]) btnAvailableDict[button] = true;
    }

    public void SetMainButtonsAvailable(bool enable)
    {
        foreach (var button in (Button[])[speedBtn, autoBtn, optionBtn]) SetAvailable(button, enable);
    }

    public void SetStandbyButtonAvailable(bool enable) => SetAvailable(standByBtn, enable);

    // ---- the ultimate's target is confirmed

    public void SetUltimateCheckButtonActive(bool isActive)
    {
        UltimateCheckButton.Object.ActiveSelf = UltimateCancelButton.Object.ActiveSelf = isActive;
        checkSide = null;
    }

    public bool GetUltimateCheckButtonActive() => UltimateCheckButton.Object.ActiveInHierarchy;

    /// <summary>Both buttons as near to the target as they can be without lying on anybody whom the ultimate is about. They stay on their side as long as that is free, so that they never leap away from a finger.</summary>
    void PlaceUltimateButtons(Character target)
    {
        var (check, cancel) = (UltimateCheckButton.Rect, UltimateCancelButton.Rect);
        var room = check.Size with { Y = check.Size.Y + cancel.Size.Y };
        var half = (rootUI!.Rect.Size - room) / 2;
        var (low, high) = (new Vector2(0, LowerPanels) - half, half - new Vector2(0, UpperPanels));
        var battle = BattleManager.GetInstance()!;
        List<Rect> people = [.. battle.Victims.Append(target).Append(battle.Fight.nowActionCharacter).OfType<Character>().Distinct().Select(AreaOf)];
        var near = AreaOf(target).Center;
        if (checkSide is not { } side || !IsFree(PlaceAt(side)))
        {
            checkSide = side = (from x in Enumerable.Range(-8, 17)
                from y in Enumerable.Range(-6, 13)
                let aside = new Vector2(x, y) * ButtonStep
                where IsFree(PlaceAt(aside))
                orderby Vector2.DistanceSquared(PlaceAt(aside), near)
                select aside).FirstOrDefault();
        }
        check.AnchoredPosition = PlaceAt(side) + new Vector2(0, cancel.Size.Y / 2);
        cancel.AnchoredPosition = PlaceAt(side) - new Vector2(0, check.Size.Y / 2);

        Vector2 PlaceAt(Vector2 aside) => Vector2.Clamp(near + aside, low, high);
        bool IsFree(Vector2 place) => !people.Exists(person => HpUI.Overlap(person, new Rect(place - room / 2, room)));
    }

    /// <summary>The part of the canvas that somebody takes, from the mark under her feet to the bar over her head.</summary>
    Rect AreaOf(Character unit)
    {
        var (feet, head) = (PlaceOf(unit.Position), PlaceOf(unit.Position + Vector3.UnitY * unit.ColliderHeight));
        var breadth = MathF.Abs(PlaceOf(unit.Position + Eye.Transform.Right * unit.ColliderRadius).X - feet.X);
        return new Rect(feet - new Vector2(breadth), new Vector2(2 * breadth, breadth + head.Y - feet.Y + (unit.Appearance.hpObject.OrNull()?.Height ?? 0)));
    }

    public void SetActiveUltimateCancelText(bool isActive) => ultimateCancelObject.ActiveSelf = isActive;

    // ---- pointers and waves

    public void ShowNowPointer(Character character) => (nowPointerCharacter, nowPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideNowPointer() => nowPointerTransform.Object.ActiveSelf = false;

    public void ShowTargetPointer(Character character) => (targetPointerCharacter, targetPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideTargetPointer() => targetPointerTransform.Object.ActiveSelf = false;

    public void SetWaveText(string _text) => textWave.Value = _text;

    public void SetWaveTextVisibility(bool i_isVisible) => textWave.Object.ActiveSelf = i_isVisible;

    void ShowTip()
    {
        var battle = BattleManager.GetInstance();
        var state = battle is { IsLedByComputer: false } ? battle.currentState : null;
        var tip = Core.GetUI<ActionLineUI>() is { IsPulled: true } ? "Pull" : state switch
        {
            // It would look out behind the panel.
            _ when Core.GetUI<BattleInfoUI>() is { IsVisible: true } => "",
            ClickEnemyBattleState when !battle!.HasAim => "Nobody",
            ClickEnemyBattleState => battle.Aim is FactionLimitation.Friend or FactionLimitation.Self ? "Friend" : "Target",
            ClickFallAreaBattleState { HasRoom: false } => "NoRoom",
            ClickFallAreaBattleState { IsOutside: true } => "Outside",
            ClickFallAreaBattleState { IsTaken: true } => "Taken",
            ClickFallAreaBattleState => "Landing",
            ClickUltimataSkillState or UltimateSkillCheckState => "Ultimate",
            _ => "",
        };
        if (tip == "Ultimate") ultimateTip.Value = DescribeUltimate(battle!);
        foreach (var text in tips.Children) text.Object.ActiveSelf = text.Object.Name == tip;
        SetActiveUltimateCancelText(state is ClickUltimataSkillState);
        // A chief's gauge stands there already.
        tips.AnchoredPosition = new Vector2(0, Core.GetUI<BossUI>() is { IsVisible: true } ? LowTip : HighTip);
    }

    static string DescribeUltimate(BattleManager battle)
    {
        var (skill, target) = (battle.Fight.nowActionCharacter?.UltimateSkill?.Name, battle.Fight.LastClickTarget?.Name);
        return battle.Victims.Count > 1 ? $"對{target}等 {battle.Victims.Count} 人施展{skill}？" : $"對{target}施展{skill}？";
    }

    void Confirm()
    {
        Core.GetUI<ElementsUI>()?.Hide(false);
        Core.GetUI<ActionLineUI>()?.CloseSkillTalk_Scale();
        BattleManager.GetInstance()!.ConfirmAttack();
    }

    void SetAvailable(Button button, bool isAvailable)
    {
        btnAvailableDict[button] = isAvailable;
        if (!isAvailable) button.Object.ActiveSelf = false;
    }

    void SetButtonActive(Button btn, bool active) => btn.Object.ActiveSelf = active && (btn.Object.ActiveSelf || btnAvailableDict[btn]);

    /// <summary>How high what stands over somebody may reach there, counted from the middle of the canvas, to be seen below tips, buttons and a chief's gauge.</summary>
    public float Ceiling(float x, float halfWidth)
    {
        var edge = rootUI!.Rect.Size / 2;
        if (x - halfWidth < mainButtons.Width - edge.X) return edge.Y - mainButtons.Height;
        var isTold = MathF.Abs(x) - halfWidth < tips.Width / 2 && tips.Children.Any(static tip => tip.Object.ActiveSelf);
        if (isTold) return edge.Y + tips.AnchoredPosition.Y - tips.Height;
        return MathF.Abs(x) - halfWidth < Gauge && Core.GetUI<BossUI>() is { IsVisible: true } ? edge.Y + LowTip : edge.Y;
    }

    void Follow(RectTransform pointer, Character? unit)
    {
        if (!pointer.Object.ActiveSelf) return;
        if (unit is not { IsDead: false, model: not null })
        {
            pointer.Object.ActiveSelf = false;
            return;
        }
        var anchor = unit.Appearance.GetHpPosition();
        var place = unit.Appearance.hpObject.OrNull()?.Area is { } bar ? new Vector2(bar.Center.X, bar.Max.Y) : PlaceOf(anchor);
        // Where there is little room over her bar, it is small.
        var scale = Math.Clamp((Ceiling(place.X, pointer.Width / 2) - place.Y) / pointer.Height, 0, SizeAt(anchor, pointerScale));
        pointer.AnchoredPosition = place;
        pointer.LocalScale = new Vector3(scale, scale, 1);
    }
}
