using Kelto.Networking;
using static Kelto.PublicButton;

namespace Kelto.MainScene;

/// <summary>Controls the mail box, in which the player reads mails, claims their attachments, and deletes them.</summary>
[Preload("main_mail_title_on", "main_mail_title_off")]
public sealed class MailBoxUIControl : UIControl<MailBoxUI>
{
    [Authored] public MailBoxUI m_uiView = null!;

    readonly LatestLoad opening = new();
    MailType m_nowTab;

    /// <summary>ID of the open mail; 0 if none is open. The mail itself is not stored, because the server may send a new version at any time.</summary>
    long m_nowMail;
    Action? onClose;

    public enum MailType
    {
        /// <summary>Mails that are unread or have unclaimed attachments.</summary>
        Unread,

        /// <summary>Mails that are read and have no unclaimed attachments.</summary>
        Read,
    }

    protected override MailBoxUI View => m_uiView;

    MailBoxUI_Group List => m_uiView.m_mailGroup;

    MailBoxUI_Detail Detail => m_uiView.m_mailDetail;

    static MailBoxNetwork Mails => User.MailBoxNetwork;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        List.Initialize(mail => OpenMail(mail).Forget(), ChangeTab);
        List.m_receiveAllSpoilsBtn.SetBtnListener(() => ReceiveAll().Forget());
        List.m_deleteAllBtn.SetBtnListener(() => DeleteAll().Forget());
        m_uiView.m_closeBoxBtn.Clicked = () =>
        {
            HideUI(null);
            onClose?.Invoke();
        };
        Detail.Initialize();
        Detail.m_closeDetailBtn.Clicked = CloseDetail;
        Detail.m_receiveSpoilsBtn.SetBtnListener(() => ReceiveSpoils().Forget());
        Detail.m_deleteBtn.SetBtnListener(() => Delete([m_nowMail]).Forget(),
            static () => ShowMessage(SystemText.CannotDelete, Tools.GetSystemText(SystemText.CannotDeleteMsg)));
        User.UserNetworkEvent.MailBoxHintUpdate.Register(CloseIfDeleted);
        m_uiView.Hide(false);
    }

    public void SetCloseAction(Action i_onClose) => onClose = i_onClose;

    public override void ShowUI(EventArgs? e)
    {
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        base.ShowUI(e);
        ChangeTab(MailType.Unread);
    }

    void ChangeTab(MailType tab)
    {
        m_nowTab = tab;
        CloseDetail();
        List.ScrollToTop();
    }

    void CloseDetail()
    {
        opening.Cancel();
        m_nowMail = 0;
        Detail.Object.ActiveSelf = false;
        m_uiView.m_waiting.ActiveSelf = true;
        Refresh();
    }

    /// <summary>Updates the list of mails and the open mail.</summary>
    void Refresh()
    {
        List.Show(m_nowTab, m_nowTab == MailType.Unread ? Mails.NonCompletedReadMailList : Mails.ReadMailList);
        List.HighlightOpenMail(m_nowMail);
        UpdateAttachments();
    }

    /// <summary>Updates the attachments and the buttons of the open mail.</summary>
    void UpdateAttachments()
    {
        if (!Mails.MailsDict.TryGetValue(m_nowMail, out var mail)) return;
        Detail.SetAllSpoilMask(mail.SpoilStatusList);
        Detail.m_receiveSpoilsBtn.SetBtnState(mail.IsAllSpoilReceived ? ButtonState.Disable : ButtonState.Highlight);
        Detail.m_deleteBtn.SetBtnState(mail.IsAllSpoilReceived && !mail.IsLocked ? ButtonState.Default : ButtonState.Disable);
    }

    Task OpenMail(Mail mail) => opening.Run(PresetTools.GetCollectedInfoList(mail.SpoilList), icons =>
    {
        if (IsDestroyed || !IsVisible()) return;
        m_nowMail = mail.ID;
        m_uiView.m_waiting.ActiveSelf = false;
        List.HighlightOpenMail(mail.ID);
        Detail.OpenMailDetail(mail, icons);
        UpdateAttachments();
        // Tell the server that the mail is read. The mail stays in the tab of unread mails until the list is updated.
        if (!mail.IsRead) Mails.ReadMail(mail.ID).Forget();
    });

    /// <summary>Closes the open mail if it no longer exists, for example because it has expired.</summary>
    void CloseIfDeleted()
    {
        if (m_nowMail != 0 && !Mails.MailsDict.ContainsKey(m_nowMail)) CloseDetail();
    }

    Task ReceiveSpoils()
    {
        var mail = Mails.MailsDict[m_nowMail];
        var before = mail.SpoilStatusList;
        var all = mail.SpoilList.ConvertAll(static _ => true);
        return LoadUI.Cover(() => Mails.ReceiveMailSpoil(mail.ID, all, ShowClaimed, ExplainRejection));

        void ShowClaimed()
        {
            var now = Mails.MailsDict[mail.ID];
            List<Spoil> taken = [.. now.SpoilList.Where((_, index) => now.SpoilStatusList[index] && !before[index])];
            ShowRewards(taken, () => ShowUnclaimed([now.ID])).Forget();
        }

        // The error code says whether the storage for units or for accessories is full. Any other code means that both are full.
        static void ExplainRejection(int error)
            => ShowStorageFull(ofUnits: error != (int)SBErrorCode.Accessory_Slot_Not_Enough, ofAccessories: error != (int)SBErrorCode.Armory_Slot_Not_Enough);
    }

    Task ReceiveAll()
    {
        var rewards = Mails.NonCompletedReadMailList.ToDictionary(static mail => mail.ID, GetUnclaimed);
        return LoadUI.Cover(() => Mails.ReceiveAllMailSpoil([.. rewards.Keys],
            (taken, full) => ShowRewards([.. taken.SelectMany(id => rewards[id])], () => ShowUnclaimed(full)).Forget()));
    }

    /// <summary>Deletes all read mails except those that the player has locked.</summary>
    Task DeleteAll() => Delete([.. Mails.ReadMailList.Where(static mail => !mail.IsLocked).Select(static mail => mail.ID)]);

    async Task Delete(List<long> mails)
    {
        if (mails.Count > 0) await LoadUI.Cover(() => Mails.DeleteMails(mails, CloseDetail));
    }

    async Task ShowRewards(List<Spoil> rewards, Action? closed)
    {
        Refresh();
        if (!rewards.Exists(static reward => reward.spoilType == SpoilType.Sabrel))
        {
            Dialogs.OpenSpoilUI(rewards, closed, SpoilUI.SpoilGetType.Drop);
            return;
        }
        // Mails rarely contain companions. The screen that presents new companions is loaded only when it is needed.
        var template = await LoadUI.Cover(static () => AddressableTools.LoadAssetAsync<SceneObject>("DrawResults.prefab"));
        var unitPresentation = template!.Copy(m_uiView.Object).Get<GachaResultUI>()!;
        unitPresentation.Init();
        unitPresentation.ShowRewards(rewards, () =>
        {
            unitPresentation.Object.Destroy();
            closed?.Invoke();
        });
    }

    /// <summary>Returns the attachments of a mail that the player has not claimed yet.</summary>
    static List<Spoil> GetUnclaimed(Mail mail) => [.. mail.SpoilList.Where((_, index) => !mail.SpoilStatusList[index])];

    static void ShowUnclaimed(List<long> mails)
    {
        var rewards = mails.SelectMany(static id => Mails.MailsDict.TryGetValue(id, out var mail) ? GetUnclaimed(mail) : []).ToList();
        if (rewards.Count > 0)
            ShowStorageFull(rewards.Exists(static reward => reward.spoilType == SpoilType.Sabrel), rewards.Exists(static reward => reward.spoilType == SpoilType.Accessory));
    }

    static void ShowStorageFull(bool ofUnits, bool ofAccessories)
    {
        List<SystemText> reasons = [];
        if (ofUnits) reasons.Add(SystemText.CannotReceive_ArmorySlotNotEnough);
        if (ofAccessories) reasons.Add(SystemText.CannotReceive_AccessorySlotNotEnough);
        if (reasons.Count == 0) reasons.Add(SystemText.FullCantReceive);
        ShowMessage(SystemText.SystemMessage, string.Join('\n', reasons.Select(static reason => Tools.GetSystemText(reason))));
    }

    static void ShowMessage(SystemText title, string text) => Dialogs.OpenDialog1Button(Tools.GetSystemText(title), text);
}
