/*
 * Fills one row of the mail list. SetInfo sets both the shown and the hidden parts on each call,
 * so a row can be reused without keeping traces of its previous mail.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>A mail in the list of mails.</summary>
public sealed class MailUI : Component
{
    [Authored] public Image mailBg = null!;
    [Authored] public Button mainBtn = null!;
    [Authored] public Text titleText = null!, timeText = null!, detailPreviewText = null!;
    [Authored] public CropTextToFit cropTextToFit = null!;

    /// <summary><c>readGO</c> marks a read mail without unclaimed attachments, <c>openedMark</c> the open mail.</summary>
    [Authored] public SceneObject readGO = null!, openedMark = null!;

    public void SetInfo(Mail mail, bool isOpen, Action<Mail> tap)
    {
        var isFinished = MailBoxNetwork.IsMailCompletedRead(mail);
        mailBg.Sprite = GameManager.GetInstance()!.UISystem.GetCommonSprite(isFinished ? "main_mail_title_off" : "main_mail_title_on");
        titleText.Value = mail.MailTitle;
        timeText.Value = $"{mail.ReceiveTime:yyyy/MM/dd}";
        // Removes line breaks so that the preview runs on as one paragraph; a mail without text
        // gives null.
        detailPreviewText.Value = mail.MailDetail?.ReplaceLineEndings("");
        timeText.Object.ActiveSelf = !isFinished;
        readGO.ActiveSelf = isFinished;
        openedMark.ActiveSelf = isOpen;
        // Replaces the previous handler, so a reused row opens the mail that it shows now.
        mainBtn.Clicked = () => tap(mail);
        cropTextToFit.RefreshText();
    }
}
