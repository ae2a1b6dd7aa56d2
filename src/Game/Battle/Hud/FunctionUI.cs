namespace Kelto.BattleScene;

/// <summary>The player's buttons in a battle, and the pointers over whose turn it is and over her target.</summary>
public sealed partial class FunctionUI : BattlePanel
{
    /// <summary>So far from the camera the pointers have their full size.</summary>
    const float pointerScale = 6;
    const float HighTip = -34, LowTip = -150;

    /// <summary>Half of a chief's gauge.</summary>
    const float Gauge = 450;

    static readonly float[] m_speedMultipliers = [1, 2, 3];

    readonly Dictionary<Button, bool> btnAvailableDict = [];
    Sprite? auto_on, auto_off;
    Button optionBtn = null!, speedBtn = null!, ultSkillBtn = null!, standByBtn = null!;
    Image autoBtnImg = null!;
    Text speedText = null!, textWave = null!, ultimateTip = null!;

    /// <summary>What the player is told to do.</summary>
    RectTransform tips = null!;
    RectTransform nowPointerTransform = null!, targetPointerTransform = null!, mainButtons = null!;
    Character? nowPointerCharacter, targetPointerCharacter;
    int currentSpeedIndex;

    public Button autoBtn { get; private set; } = null!;

    /// <summary>What the old lamp says at the upper edge.</summary>
    Rect? Lesson
    {
        get
        {
            if (TutorialControlManager.Instance is not { ShowManager.Banner: { } banner }) return null;
            var share = rootUI!.Rect.Size / Screen.Size;
            return new Rect((banner.Min - Screen.Size / 2) * share, banner.Size * share);
        }
    }

    static UserConfig Config => GameManager.GetInstance()!.UserConfig!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (auto_on, auto_off) = await Tools.WhenAll(Load("auto_on_icn"), Load("auto_off_icn"));
        FindParts();
        var access = TutorialControlManager.Instance?.AccessControl;
        access?.InitBlocker(TutorialAccessType.AutoBattle, autoBtn.Object, autoBtn.Get<Image>()!, autoBtnImg);
        access?.InitBlocker(TutorialAccessType.BattleTimer, speedBtn.Object, speedBtn.Get<Image>()!, speedText);
        speedBtn.Clicked = SpeedBtnEvent;
        currentSpeedIndex = Array.IndexOf(m_speedMultipliers, Config.battleSpeed);
        // A file that somebody has changed may hold any speed, and another player on this device one from which the button does not lead back yet.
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

        static Task<Sprite?> Load(string key) => AddressableTools.LoadAssetSpriteAsync(key, ReleaseMode.DontRelease);
    }

    public override void Update()
    {
        if (GetUltimateCheckButtonActive() && BattleManager.GetInstance()?.Fight.LastClickTarget is { } target) PlaceUltimateButtons(target);
        ShowTip();
        Follow(nowPointerTransform, nowPointerCharacter);
        Follow(targetPointerTransform, targetPointerCharacter);
    }

    void FindParts()
    {
        mainButtons = Find("TopLeftButtonGroup").Rect;
        optionBtn = FindButton("TopLeftButtonGroup/Option");
        autoBtn = FindButton("TopLeftButtonGroup/Auto");
        autoBtnImg = Find("TopLeftButtonGroup/Auto/Image").Get<Image>()!;
        speedBtn = FindButton("TopLeftButtonGroup/Speed");
        speedText = FindText("TopLeftButtonGroup/Speed/Text");
        textWave = FindText("TopLeftButtonGroup/Wave");
        cheers = Find("TopRightButtonGroup").Get<CheerUpButtons>()!;
        ultSkillBtn = FindButton("BottomButtonGroup/Skill");
        standByBtn = FindButton("BottomButtonGroup/StandBy");
        UltimateCheckButton = FindButton("UltimateCheckButton");
        UltimateCancelButton = FindButton("UltimateCancelButton");
        ultimateCancelObject = Find("UltimateCancelText");
        tips = Find("Tips").Rect;
        ultimateTip = FindText("Tips/Ultimate/Text");
        nowPointerTransform = Find("NowPointer").Rect;
        targetPointerTransform = Find("TargetPointer").Rect;

        SceneObject Find(string path) => rootUI!.Child(path)!;
        Button FindButton(string path) => Find(path).Get<Button>()!;
        Text FindText(string path) => Find(path).Get<Text>()!;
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

    // ---- pointers and waves

    public void ShowNowPointer(Character character) => (nowPointerCharacter, nowPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideNowPointer() => nowPointerTransform.Object.ActiveSelf = false;

    public void ShowTargetPointer(Character character) => (targetPointerCharacter, targetPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideTargetPointer() => targetPointerTransform.Object.ActiveSelf = false;

    public void SetWaveText(string _text) => textWave.Value = _text;

    public void SetWaveTextVisibility(bool i_isVisible) => textWave.Object.ActiveSelf = i_isVisible;

    /// <summary>How high what stands over somebody may reach there, counted from the middle of the canvas, to be seen below tips, buttons, lessons and a chief's gauge.</summary>
    public float Ceiling(float x, float halfWidth)
    {
        var edge = rootUI!.Rect.Size / 2;
        if (x - halfWidth < mainButtons.Width - edge.X) return edge.Y - mainButtons.Height;
        var isTold = MathF.Abs(x) - halfWidth < tips.Width / 2 && tips.Children.Any(static tip => tip.Object.ActiveSelf);
        if (isTold) return edge.Y + tips.AnchoredPosition.Y - tips.Height;
        if (MathF.Abs(x) - halfWidth < Gauge && Core.GetUI<BossUI>() is { IsVisible: true }) return edge.Y + LowTip;
        return Lesson is { } lesson && lesson.Min.X < x + halfWidth && lesson.Max.X > x - halfWidth ? lesson.Min.Y : edge.Y;
    }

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
            ClickFallAreaBattleState { CanGoOn: true } => "Further",
            ClickFallAreaBattleState => "Landing",
            ClickUltimataSkillState or UltimateSkillCheckState => "Ultimate",
            _ => "",
        };
        // The lamp says it already.
        if (Lesson is not null && tip is "Target" or "Friend" or "Landing" or "Further") tip = "";
        if (tip == "Ultimate") ultimateTip.Value = DescribeUltimate(battle!);
        foreach (var text in tips.Children) text.Object.ActiveSelf = text.Object.Name == tip;
        SetActiveUltimateCancelText(state is ClickUltimataSkillState);
        // A chief's gauge stands there already, or a lesson.
        tips.AnchoredPosition = new Vector2(0, Lesson is not null || Core.GetUI<BossUI>() is { IsVisible: true } ? LowTip : HighTip);
    }

    void SetAvailable(Button button, bool isAvailable)
    {
        btnAvailableDict[button] = isAvailable;
        if (!isAvailable) button.Object.ActiveSelf = false;
    }

    void SetButtonActive(Button btn, bool active) => btn.Object.ActiveSelf = active && (btn.Object.ActiveSelf || btnAvailableDict[btn]);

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
