namespace Kelto.BattleScene;

/// <summary>The player's buttons in a battle, the instructions, and the two arrows that point down at the current unit and at its target.</summary>
public sealed partial class FunctionUI : BattlePanel
{
    /// <summary>An arrow above a unit becomes smaller with the distance from the camera. At this distance, in world units, it has its full size.</summary>
    const float pointerScale = 6;
    const float UpperTipPosition = -34, LowerTipPosition = -150;

    /// <summary>Half the width of a boss's health bar, in canvas units.</summary>
    const float BossBarHalfWidth = 450;

    static readonly float[] m_speedMultipliers = [1, 2, 3];

    readonly Dictionary<Button, bool> btnAvailableDict = [];
    Sprite? auto_on, auto_off;
    Button optionBtn = null!, speedBtn = null!, ultSkillBtn = null!, standByBtn = null!;
    Image autoBtnImg = null!;
    Text speedText = null!, textWave = null!, ultimateTip = null!;

    /// <summary>Parent object of the instructions for the player, such as "choose a target".</summary>
    RectTransform tips = null!;
    RectTransform nowPointerTransform = null!, targetPointerTransform = null!, mainButtons = null!;
    Character? nowPointerCharacter, targetPointerCharacter;
    int currentSpeedIndex;

    public Button autoBtn { get; private set; } = null!;

    /// <summary>Area on the canvas that the tutorial's text at the upper edge covers; null while no such text is shown.</summary>
    Rect? TutorialBanner
    {
        get
        {
            if (TutorialControlManager.Instance is not { ShowManager.Banner: { } banner }) return null;
            var ratio = rootUI!.Rect.Size / Screen.Size;
            return new Rect((banner.Min - Screen.Size / 2) * ratio, banner.Size * ratio);
        }
    }

    /// <summary>Areas on the canvas that buttons, instructions and health bars cover at the upper edge of the screen.</summary>
    public IEnumerable<Rect> UpperPanels
    {
        get
        {
            var edge = rootUI!.Rect.Size / 2;
            yield return GetArea(-edge.X, mainButtons.Width - edge.X, mainButtons.Height);
            if (tips.Children.Any(static tip => tip.Object.ActiveSelf)) yield return GetArea(-tips.Width / 2, tips.Width / 2, tips.Height - tips.AnchoredPosition.Y);
            if (Core.GetUI<BossUI>() is { IsVisible: true }) yield return GetArea(-BossBarHalfWidth, BossBarHalfWidth, -LowerTipPosition);
            if (TutorialBanner is { } banner) yield return GetArea(banner.Min.X, banner.Max.X, edge.Y - banner.Min.Y);

            Rect GetArea(float left, float right, float height) => new(left, edge.Y - height, right - left, height);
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
        // Use normal speed if the settings file contains an unknown speed, or one that this player has not unlocked yet.
        if (currentSpeedIndex < 0 || access?.HasAccess(TutorialAccessType.BattleTimer) == false) SetSpeed(0);
        speedText.Value = $"x{m_speedMultipliers[currentSpeedIndex]}";
        standByBtn.Object.Child("Text")!.Get<Text>()!.Value = Tools.GetSystemText(SystemText.Standby);
        UltimateCheckButton.Clicked = Confirm;
        UltimateCancelButton.Clicked = () =>
        {
            SetUltimateCheckButtonActive(false);
            BattleManager.GetInstance()!.CancelRoundAction();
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
        PlacePointer(nowPointerTransform, nowPointerCharacter);
        PlacePointer(targetPointerTransform, targetPointerCharacter);
    }

    /// <summary>
    /// Shows the instruction that tells the player what to do now, such as "choose a target". The other part of this method is in the folder
    /// <c>Battle/Flow</c>, because it needs the state of the battle.
    /// </summary>
    partial void ShowTip();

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

    public void SetAutoButton(Action i_act) => autoBtn.Clicked = i_act;

    public void SetAutoButtonSprite(bool i_on) => autoBtnImg.Sprite = i_on ? auto_on : auto_off;

    public void SetOptionButtonListener(Action i_act) => optionBtn.Clicked += i_act;

    public void SetUltSkillButtonListener(Action UltSkillBtnEvent) => ultSkillBtn.Clicked = UltSkillBtnEvent;

    public void SetStandByButtionListioner(Action act) => standByBtn.Clicked = act;

    public void SpeedBtnEvent() => SetSpeed((currentSpeedIndex + 1) % m_speedMultipliers.Length);

    /// <summary>Changes the speed of the battle. Later battles keep the setting.</summary>
    /// <param name="i_speedIndex">0 for normal speed, 1 for double speed, 2 for triple speed.</param>
    public void SetSpeed(int i_speedIndex)
    {
        currentSpeedIndex = i_speedIndex;
        var speed = m_speedMultipliers[i_speedIndex];
        Config.battleSpeed = GameTime.CurrentTimeScaleRecord = speed;
        GameTime.SetTimeScale(speed);
        speedText.Value = $"x{speed}";
    }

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

    public void ShowNowPointer(Character character) => (nowPointerCharacter, nowPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideNowPointer() => nowPointerTransform.Object.ActiveSelf = false;

    public void ShowTargetPointer(Character character) => (targetPointerCharacter, targetPointerTransform.Object.ActiveSelf) = (character, true);

    public void HideTargetPointer() => targetPointerTransform.Object.ActiveSelf = false;

    public void SetWaveText(string _text) => textWave.Value = _text;

    public void SetWaveTextVisibility(bool i_isVisible) => textWave.Object.ActiveSelf = i_isVisible;

    /// <summary>
    /// Returns the highest position at which an icon above a unit is completely visible, measured from the middle of the canvas, in canvas units. Higher icons
    /// would be covered by the buttons, instructions and health bars at the upper edge of the screen.
    /// </summary>
    /// <param name="x">Horizontal position of the icon, measured from the middle of the canvas, in canvas units.</param>
    /// <param name="halfWidth">Half the width of the icon, in canvas units.</param>
    public float GetTopLimit(float x, float halfWidth)
        => UpperPanels.Where(panel => panel.Min.X < x + halfWidth && panel.Max.X > x - halfWidth).Select(static panel => panel.Min.Y)
            .Append(rootUI!.Rect.Height / 2).Min();

    void SetAvailable(Button button, bool isAvailable)
    {
        btnAvailableDict[button] = isAvailable;
        if (!isAvailable) button.Object.ActiveSelf = false;
    }

    void SetButtonActive(Button btn, bool active) => btn.Object.ActiveSelf = active && (btn.Object.ActiveSelf || btnAvailableDict[btn]);

    void PlacePointer(RectTransform pointer, Character? unit)
    {
        if (!pointer.Object.ActiveSelf) return;
        if (unit is not { IsDead: false, model: not null })
        {
            pointer.Object.ActiveSelf = false;
            return;
        }
        var anchor = unit.Appearance.GetHpPosition();
        var position = unit.Appearance.hpObject.OrNull()?.Area is { } bar ? new Vector2(bar.Center.X, bar.Max.Y) : ToCanvas(anchor);
        // Shrink the arrow above the unit if there is little space between the health bar and the panels at the upper edge.
        var scale = Math.Clamp((GetTopLimit(position.X, pointer.Width / 2) - position.Y) / pointer.Height, 0, GetScale(anchor, pointerScale));
        pointer.AnchoredPosition = position;
        pointer.LocalScale = new Vector3(scale, scale, 1);
    }
}
