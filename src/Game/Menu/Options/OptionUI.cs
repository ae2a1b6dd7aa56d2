using Kelto.LoginScene;

namespace Kelto.MainScene;

/// <summary>The options window, with its tabs, the companion who explains the options, and the panels that open above it.</summary>
public sealed class OptionUI : UIView<OptionUIControl>
{
    [Authored] public Toggle SoundBtn = null!, QualityBtn = null!, GameBtn = null!, NoticeBtn = null!, AccountBtn = null!, OthersBtn = null!;
    [Authored] public Button closeBtn = null!;
    [Authored] public OptionHost host = null!;
    [Authored] public SlideIn pages = null!;
    [Authored] public ContinuationCodeBox continuationCodeBox = null!;
    [Authored] public UserTermUI m_userTermUI = null!;

    (Toggle Tab, OptionPage Page)[] tabs = [];

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Hide(false);
        tabs =
        [
            (SoundBtn, uiControl.soundUIView), (QualityBtn, uiControl.qualityUIView), (GameBtn, uiControl.gameUIView),
            (NoticeBtn, uiControl.noticeUIView), (AccountBtn, uiControl.accountUIView), (OthersBtn, uiControl.othersUIView),
        ];
        foreach (var (tab, page) in tabs) tab.Changed = isOn =>
        {
            if (isOn) uiControl.OpenUI(page);
        };
        Label(SoundBtn, SystemText.Sound);
        Label(QualityBtn, SystemText.Quality);
        Label(NoticeBtn, SystemText.Notice);
        Label(OthersBtn, SystemText.Others);

        continuationCodeBox.Init();
        m_userTermUI.SetEnterButtonActive(false);
        m_userTermUI.SetCancelButtonActive(true);
        m_userTermUI.SetUserTermCancelButton(Tools.GetSystemText(SystemText.Close), m_userTermUI.Close);
    }

    /// <summary>Selects the tab of a page, and slides the page in.</summary>
    public void SelectTab(OptionPage page)
    {
        foreach (var tab in tabs) tab.Tab.SetQuietly(tab.Page == page);
        pages.Enter();
    }

    /// <summary>Sets the action of the close button. Before the action runs, the settings are saved and the window closes.</summary>
    public void SetCloseButtonAction(Action? i_act) => closeBtn.Clicked = () =>
    {
        ConfigTools.SaveUserConfig();
        Hide(false);
        i_act?.Invoke();
    };

    public void OpenContinuationCodeBox() => continuationCodeBox.SetActive(true);

    public async Task OpenUserTerm()
    {
        if (await AddressableTools.LoadAssetAsync<string>("UserTerm") is not { } terms || IsDestroyed) return;
        m_userTermUI.SetUserTermText(terms);
        m_userTermUI.Open();
    }

    static void Label(Toggle tab, SystemText name) => tab.GetBelow<Text>()!.Value = Tools.GetSystemText(name);
}
