using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A letter in the rack.</summary>
public sealed class MailUI : Component
{
    [Authored] public Image mailBg = null!;
    [Authored] public Button mainBtn = null!;
    [Authored] public Text titleText = null!, timeText = null!, detailPreviewText = null!;
    [Authored] public CropTextToFit cropTextToFit = null!;

    /// <summary>For what is done with, and for the one that lies open.</summary>
    [Authored] public SceneObject readGO = null!, openedMark = null!;

    public void SetInfo(Mail mail, bool isOpen, Action<Mail> tap)
    {
        var isFinished = MailBoxNetwork.IsMailCompletedRead(mail);
        mailBg.Sprite = GameManager.GetInstance()!.UISystem.GetCommonSprite(isFinished ? "main_mail_title_off" : "main_mail_title_on");
        (titleText.Value, timeText.Value, detailPreviewText.Value) = (mail.MailTitle, $"{mail.ReceiveTime:yyyy/MM/dd}", mail.MailDetail?.ReplaceLineEndings(""));
        timeText.Object.ActiveSelf = !isFinished;
        readGO.ActiveSelf = isFinished;
        openedMark.ActiveSelf = isOpen;
        mainBtn.Clicked = () => tap(mail);
        cropTextToFit.RefreshText();
    }
}
