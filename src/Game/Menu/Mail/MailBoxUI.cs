namespace Kelto.MainScene;

/// <summary>The rack with the letters, the one that lies open, and who has brought them.</summary>
public sealed class MailBoxUI : UIView<MailBoxUIControl>
{
    [Authored] public MailBoxUI_Group m_mailGroup = null!;
    [Authored] public MailBoxUI_Detail m_mailDetail = null!;

    /// <summary>Seen while no letter lies open.</summary>
    [Authored] public SceneObject m_waiting = null!;
    [Authored] public Button m_closeBoxBtn = null!;
    [Authored] public FullBodyPicture courier = null!;

    /// <summary>The key of her record, without its ending.</summary>
    [Authored] public string courierName = "";

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Receive().Forget();
    }

    /// <summary>She has her hands full, so her weapon has to stay at home.</summary>
    async Task Receive()
    {
        await courier.Show(courierName);
        if (this != null) courier.Face?.Transform.Child("Root/stance/body/weapon")?.Object.ActiveSelf = false;
    }
}
