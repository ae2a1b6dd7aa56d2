namespace Kelto.MainScene;

/// <summary>The mail box: the list of mails, the open mail, and the companion who delivers them.</summary>
public sealed class MailBoxUI : UIView<MailBoxUIControl>
{
    [Authored] public MailBoxUI_Group m_mailGroup = null!;
    [Authored] public MailBoxUI_Detail m_mailDetail = null!;

    /// <summary>Visible while no mail is open.</summary>
    [Authored] public SceneObject m_waiting = null!;
    [Authored] public Button m_closeBoxBtn = null!;
    [Authored] public FullBodyPicture courier = null!;

    /// <summary>Key of the data asset of the companion who delivers the mail, without the file extension.</summary>
    [Authored] public string courierName = "";

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        ShowCourier().Forget();
    }

    /// <summary>Shows the companion who delivers the mail. Her weapon is hidden, because she carries the mail in her hands.</summary>
    async Task ShowCourier()
    {
        await courier.Show(courierName);
        if (!IsDestroyed) courier.Face?.Transform.Child("Root/stance/body/weapon")?.Object.ActiveSelf = false;
    }
}
