using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>The open mail with its text and attachments.</summary>
public sealed class MailBoxUI_Detail : Component
{
    const float LineHeight = 54, SealHeight = 108;
    const float UnfoldSeconds = 0.25f, SwingSeconds = 0.4f, SwingAngle = 3;

    [Authored] public Text m_mailTitle = null!, m_mailContent = null!, m_mailSender = null!;

    /// <summary>Scrolls the text of the mail. The lined paper behind it is as long as the text, but at least as high as this view.</summary>
    [Authored] public ScrollView m_scroll = null!;
    [Authored] public RectTransform m_sheet = null!, m_lines = null!;
    [Authored] public SceneObject m_spoilsParent = null!;
    [Authored] public SpoilSlot m_spoilSlotPrefab = null!;
    [Authored] public PublicButton m_receiveSpoilsBtn = null!, m_deleteBtn = null!;
    [Authored] public Button m_closeDetailBtn = null!;

    Rows<SpoilSlot> m_spoilSlotList = null!;

    public void Initialize()
    {
        m_spoilSlotList = new(m_spoilSlotPrefab);
        m_receiveSpoilsBtn.SetBtnText(Tools.GetSystemText(SystemText.Receive));
        m_deleteBtn.SetBtnText(Tools.GetSystemText(SystemText.Delete));
    }

    /// <summary>Shows a mail.</summary>
    /// <param name="icons">Icons and names of its attachments.</param>
    public void OpenMailDetail(Mail mail, List<IconInfo> icons)
    {
        Object.ActiveSelf = true;
        (m_mailTitle.Value, m_mailContent.Value, m_mailSender.Value) = (mail.MailTitle, mail.MailDetail, mail.Sender);
        Layouts.Update();
        var (viewHeight, textHeight) = (m_scroll.Object.Rect.Height, m_mailContent.GetPreferredHeight(m_mailContent.Rect.Width));
        m_lines.Height = MathF.Max(MathF.Floor(viewHeight / LineHeight), MathF.Ceiling((textHeight + SealHeight) / LineHeight)) * LineHeight;
        m_scroll.Position = Vector2.One;

        m_spoilSlotList.Clear();
        foreach (var (reward, icon) in mail.SpoilList.Zip(icons)) m_spoilSlotList.Add().Show(icon, reward.quantity, taken: false);
        m_spoilsParent.ActiveSelf = icons.Count > 0;
        Unfold();
    }

    /// <summary>Marks the attachments that are already claimed.</summary>
    /// <param name="taken">Whether each attachment is claimed, in the order of the attachments.</param>
    public void SetAllSpoilMask(List<bool> taken)
    {
        for (var i = 0; i < m_spoilSlotList.Count; i++) m_spoilSlotList[i].SetMask(taken[i]);
    }

    void Unfold()
    {
        Tweens.Stop(m_sheet);
        m_sheet.LocalScale = new Vector3(1, 0.2f, 1);
        m_sheet.ScaleTo(1, UnfoldSeconds).With(Ease.OutCubic);
        for (var i = 0; i < m_spoilSlotList.Count; i++)
        {
            var reward = m_spoilSlotList[i].Transform;
            Tweens.Stop(reward);
            reward.LocalAngles = new Vector3(0, 0, i % 2 == 0 ? SwingAngle : -SwingAngle);
            reward.TurnTo(Quaternion.Identity, SwingSeconds).With(Ease.OutBack);
        }
    }
}
