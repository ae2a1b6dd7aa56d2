namespace Kelto.MainScene;

/// <summary>Options page for notices, with a main switch for all of them and a switch for each kind.</summary>
public sealed class NoticeUI : OptionPage
{
    [Authored] public Toggle NoticeBtn = null!;
    [Authored] public Group noticeGroup = null!;
    [Authored] public Toggle ErrandBtn = null!, MaterialsBtn = null!, ForgingBtn = null!, EventBtn = null!, OfficialBtn = null!;

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        Bind(NoticeBtn, NoticeBtnAction);
        Bind(ErrandBtn, static isOn => Options.isErrandNotice = isOn);
        Bind(MaterialsBtn, static isOn => Options.isMaterialNotice = isOn);
        Bind(ForgingBtn, static isOn => Options.isForgingNotice = isOn);
        Bind(EventBtn, static isOn => Options.isEventNotice = isOn);
        Bind(OfficialBtn, static isOn => Options.isOfficialNotice = isOn);
    }

    /// <summary>Sets the main switch. Switching it off also switches off each kind of notice. They stay off when the main switch is on again.</summary>
    void NoticeBtnAction(bool isOn)
    {
        Options.isNotice = isOn;
        if (!isOn)
            Options.isErrandNotice = Options.isMaterialNotice = Options.isForgingNotice = Options.isEventNotice = Options.isOfficialNotice = false;
        Refresh();
    }

    protected override void Refresh()
    {
        NoticeBtn.SetQuietly(Options.isNotice);
        (noticeGroup.Interactable, noticeGroup.Alpha) = (Options.isNotice, Options.isNotice ? 1 : 0.45f);
        // This switch is disabled while errands are closed.
        ErrandBtn.SetQuietly(ErrandBtn.IsUsable && Options.isErrandNotice);
        MaterialsBtn.SetQuietly(Options.isMaterialNotice);
        ForgingBtn.SetQuietly(Options.isForgingNotice);
        EventBtn.SetQuietly(Options.isEventNotice);
        OfficialBtn.SetQuietly(Options.isOfficialNotice);
    }
}
