namespace Kelto;

/// <summary>
/// Lines of the secretary, which is the unit that the player has selected for the main screen. She speaks when the player taps her, when there is new mail, and
/// after a longer pause.
/// </summary>
public sealed class MainSceneTalkLines : Component
{
    const float autoPlayTime = 20, contentResetTime = 3, actResetTime = 1;

    /// <summary>Space that the name plate needs in addition to the width of its text, in canvas units.</summary>
    const float NameMargin = 80;

    /// <summary>Space that the speech bubble needs in addition to the height of its text, in canvas units.</summary>
    const float ContentMargin = 84;

    /// <summary>Duration of the lip movement for each character of the text, in seconds.</summary>
    const float SecondsPerCharacter = 0.12f;

    [Authored] public Text m_secretaryNameText = null!;
    [Authored] public RectTransform m_secretaryNameBg = null!;
    [Authored] public Animator mainUITalkAnimator = null!;
    [Authored] public SceneObject contentBackground = null!;
    [Authored] public Text contentText = null!;
    [Authored] public RectTransform contentBgRect = null!;

    readonly Dictionary<TalkType, TalkLineBase> talkLineDict = new() { [TalkType.MainScene] = new(), [TalkType.Mail] = new() };
    /// <summary>
    /// Index of the last line from each list of texts. The lines are said in turn, so that none repeats before the player has heard all others. The indexes are
    /// kept while other scenes are open.
    /// </summary>
    static readonly Dictionary<string[], int> lastLines = [];

    readonly LatestLoad voices = new();
    float idleTime, contentIdleTime, actTime;

    /// <summary>Time until the speech bubble closes, in seconds. It is never shorter than the voice recording.</summary>
    float contentTime;
    bool canAct = true;

    static MainSceneTalkLines() => Loop.Restarted += lastLines.Clear;

    enum TalkType
    {
        MainScene, Mail,
    }

    public bool IsSpeaking => contentBackground.ActiveInHierarchy && contentIdleTime < contentText.Value.Length * SecondsPerCharacter;

    /// <summary>Facial expression for the current line. Empty if the line has none.</summary>
    public string Mood { get; private set; } = "";

    public void Init()
    {
        contentBackground.ActiveSelf = false;
        User.UserNetworkEvent.ChangeSecretary.Register(LoadCharacterLinePlot);
        LoadCharacterLinePlot(User.Player.SecretaryID);
    }

    public void LoadCharacterLinePlot(long sbID)
    {
        if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(sbID) is not { } secretary) return;
        talkLineDict[TalkType.Mail].LoadCharacterLinePlot(secretary.PresetID, TalkLineScene.Main, TalkLineState.NewMail, TalkLineRelationShip.General);
        talkLineDict[TalkType.MainScene].LoadCharacterLinePlot(secretary.PresetID, TalkLineScene.Main, TalkLineState.Null, TalkLineRelationShip.General);
    }

    public void SetSecretaryName(string i_name)
    {
        m_secretaryNameText.Value = i_name;
        m_secretaryNameBg.Width = m_secretaryNameText.PreferredWidth + NameMargin;
    }

    /// <summary>Closes the speech bubble and stops the voice. The secretary stays silent until the main screen plays a line again.</summary>
    public void HideUI()
    {
        voices.Cancel();
        CloseBubble();
        Object.ActiveSelf = false;
        AudioController.Instance?.StopAllVoice();
    }

    public void AutoPlayUpdate()
    {
        if (!Object.ActiveInHierarchy) return;
        if (!canAct && (actTime += Clock.Delta) > actResetTime) (canAct, actTime) = (true, 0);
        if (contentBackground.ActiveInHierarchy)
        {
            if ((contentIdleTime += Clock.Delta) > contentTime) CloseBubble();
        }
        else if ((idleTime += Clock.Delta) > autoPlayTime) StartPlayLines(TalkType.MainScene);
    }

    /// <summary>Plays a line when the player taps the secretary. Further taps are ignored for <see cref="actResetTime"/> seconds.</summary>
    public void OnPlayMainSceneTalkClick()
    {
        if (!canAct) return;
        canAct = false;
        StartPlayLines(TalkType.MainScene);
    }

    public void PlayMailTalk() => StartPlayLines(TalkType.Mail);

    void StartPlayLines(TalkType type)
    {
        idleTime = 0;
        if (type == TalkType.MainScene && AudioController.Instance?.IsAnyCannotBeBreakVoice() == true) return;
        var lines = talkLineDict[type];
        if (lines.loadContent is not { Length: > 0 } texts) return;
        var line = lastLines.TryGetValue(texts, out var last) ? (last + 1) % texts.Length : Chance.Between(0, texts.Length);
        lastLines[texts] = line;
        voices.Run(lines.LoadVoice(line), voice =>
        {
            if (IsDestroyed) return;
            Mood = lines.moods?.ElementAtOrDefault(line) ?? "";
            (contentIdleTime, contentTime) = (0, Math.Max(contentResetTime, voice?.Length ?? 0));
            Show(texts[line]);
            lines.PlayVoice(null, bStopOthers: true, bCanbebreak: type == TalkType.MainScene, lowersMusic: false);
        }).Forget();
    }

    void Show(string text)
    {
        contentText.Value = text;
        contentBgRect.Height = contentText.GetPreferredHeight(contentText.Rect.Width) + ContentMargin;
        Object.ActiveSelf = contentBackground.ActiveSelf = true;
        mainUITalkAnimator.Play("TalkStartState");
    }

    void CloseBubble()
    {
        contentBackground.ActiveSelf = false;
        Mood = "";
        canAct = true;
    }
}
