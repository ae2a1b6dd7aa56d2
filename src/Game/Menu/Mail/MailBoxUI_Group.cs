/*
 * Shows the mails of one tab in a recycled list and sets the tabs, badge, empty message and bulk
 * buttons to match. Initialize must run first, because it makes this object the source of the list
 * and stores the tap handler. Show then replaces the mails and reloads the list, which gets its
 * contents through GetItemCount and SetCell. Tapping a tab only reports the wanted type to the
 * caller; the list changes with the next Show.
 */
using Kelto.Networking;
using static Kelto.MainScene.MailBoxUIControl;
using static Kelto.PublicButton;

namespace Kelto.MainScene;

/// <summary>The list of mails, in two tabs.</summary>
public sealed class MailBoxUI_Group : Component, IListSource
{
    [Authored] public Toggle m_unreadTabBtn = null!, m_readTabBtn = null!;
    [Authored] public Text m_unreadText = null!, m_readTabText = null!;

    /// <summary>Badge on the tab for unread mails.</summary>
    [Authored] public SceneObject m_unreadMark = null!;
    [Authored] public ScrollView m_scroll = null!;
    [Authored] public RecycledList m_mailUIList = null!;
    [Authored] public Text m_nothing = null!;
    [Authored] public PublicButton m_receiveAllSpoilsBtn = null!, m_deleteAllBtn = null!;

    List<Mail> mails = [];
    /// <summary>
    /// Compared with the ID of a mail whenever its cell is filled, so the highlight follows the
    /// mail and not the cell.
    /// </summary>
    long openMailID;
    Action<Mail> mailTapped = null!;

    public void Initialize(Action<Mail> i_open, Action<MailType> changeTab)
    {
        mailTapped = i_open;
        m_unreadText.Value = Tools.GetSystemText(SystemText.NonReadMail);
        m_readTabText.Value = Tools.GetSystemText(SystemText.ReadMail);
        m_receiveAllSpoilsBtn.SetBtnText(Tools.GetSystemText(SystemText.ReceiveAll));
        m_deleteAllBtn.SetBtnText(Tools.GetSystemText(SystemText.DeleteAll));
        m_mailUIList.Source = this;
        Follow(m_unreadTabBtn, MailType.Unread);
        Follow(m_readTabBtn, MailType.Read);

        void Follow(Toggle tab, MailType type) => tab.Changed = isOn =>
        {
            // Changed also passes false for a tab that goes off. Without this test, leaving a tab
            // would ask for its mails again.
            if (isOn) changeTab(type);
        };
    }

    public void Show(MailType tab, List<Mail> i_mails)
    {
        mails = i_mails;
        m_unreadTabBtn.SetQuietly(tab == MailType.Unread);
        m_readTabBtn.SetQuietly(tab == MailType.Read);
        // Read from the mailbox and not from the shown list, so the badge is also right while the
        // tab for read mails is open.
        m_unreadMark.ActiveSelf = User.MailBoxNetwork.NonCompletedReadMailList.Count > 0;
        m_nothing.Object.ActiveSelf = mails.Count == 0;
        m_nothing.Value = tab == MailType.Unread ? "信都讀完了。" : "讀過的信會收在這裡。";
        m_receiveAllSpoilsBtn.Object.ActiveSelf = tab == MailType.Unread;
        m_deleteAllBtn.Object.ActiveSelf = tab == MailType.Read;
        m_receiveAllSpoilsBtn.SetBtnState(mails.Count == 0 ? ButtonState.Disable : ButtonState.Special);
        m_deleteAllBtn.SetBtnState(mails.Count == 0 ? ButtonState.Disable : ButtonState.Default);
        m_mailUIList.Reload();
    }

    public void ScrollToTop() => m_scroll.Position = Vector2.One;

    /// <summary>Highlights the open mail in the list.</summary>
    /// <param name="mail">ID of the open mail; 0 for none.</param>
    public void HighlightOpenMail(long mail)
    {
        openMailID = mail;
        // Refills just the cells that exist now; the others get the right mark when the list fills
        // them. The cast is needed because SetCell is implemented explicitly.
        foreach (var (index, cell) in m_mailUIList.Cells) ((IListSource)this).SetCell(cell, index);
    }

    int IListSource.GetItemCount() => mails.Count;

    void IListSource.SetCell(SceneObject cell, int index) => cell.Get<MailUI>()!.SetInfo(mails[index], mails[index].ID == openMailID, mailTapped);
}
