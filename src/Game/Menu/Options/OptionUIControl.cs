namespace Kelto.MainScene;

/// <summary>Controls the options window and its pages. It also opens the help.</summary>
public sealed class OptionUIControl : UIControl<OptionUI>
{
    [Authored] public OptionUI optionUIView = null!;
    [Authored] public AccountUI accountUIView = null!;
    [Authored] public GameUI gameUIView = null!;
    [Authored] public QualityUI qualityUIView = null!;
    [Authored] public SoundUI soundUIView = null!;
    [Authored] public NoticeUI noticeUIView = null!;
    [Authored] public OthersUI othersUIView = null!;

    /// <summary>Parent object of the help panel while no other screen shows the help.</summary>
    [Authored("UICanvas/ScreenSizeAdjust")] public SceneObject helpPlace = null!;

    OptionPage? nowShowUI;

    protected override OptionUI View => optionUIView;

    public static OptionUIControl? GetInstance() => Only<OptionUIControl>.Instance;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        OptionPage[] pages = [accountUIView, gameUIView, qualityUIView, soundUIView, noticeUIView, othersUIView];
        foreach (var page in pages) page.Initialize(this);
        optionUIView.SetCloseButtonAction(() => HideUI(null));
        othersUIView.SetUserTermButton(() => optionUIView.OpenUserTerm().Forget());
        OthersUI.InitializeAsync(helpPlace).Forget();
        // Open the sound page first: most players open the options because the sound is too loud.
        ShowUIObserver.Register(OpenSoundUI);
        HideUIObserver.Register(ClosePage);
    }

    public void OpenAccountUI() => OpenUI(accountUIView);

    public void OpenGameUI() => OpenUI(gameUIView);

    public void OpenQualityUI() => OpenUI(qualityUIView);

    public void OpenSoundUI() => OpenUI(soundUIView);

    public void OpenNoticeUI() => OpenUI(noticeUIView);

    public void OpenOthersUI() => OpenUI(othersUIView);

    public void OpenUI(OptionPage uiView)
    {
        if (uiView == nowShowUI) return;
        ClosePage();
        nowShowUI = uiView;
        uiView.Show(false);
        optionUIView.SelectTab(uiView);
    }

    /// <summary>Closes the current page, so that it reads the current settings when it opens again.</summary>
    void ClosePage()
    {
        nowShowUI?.Hide(false);
        nowShowUI = null;
    }

    public void OpenContinuationCodeBox() => optionUIView.OpenContinuationCodeBox();

    public OptionUI GetOptionUI() => optionUIView;

    public void OpenHelp_ShortcutMenu() => OthersUI.ShowHelpInit(helpPlace, null);
}
