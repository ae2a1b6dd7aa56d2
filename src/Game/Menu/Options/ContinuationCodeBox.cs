namespace Kelto.MainScene;

/// <summary>
/// Shows how to move to another computer, and the continuation code, with which the player can return to the account from the title. If there is no code yet, a
/// button creates one.
/// </summary>
public sealed class ContinuationCodeBox : Component
{
    [Authored] public RectTransform bgRectTransform = null!;
    [Authored] public Text accountIdText = null!, continuationCodeText = null!;
    [Authored] public PublicButton generateBtn = null!;
    [Authored] public Button closeBtn = null!, copyIdBtn = null!, copyCodeBtn = null!;

    /// <summary>Text color of the code, and of the hint that is visible before a code exists.</summary>
    [Authored] public Color darkColor, lightColor;

    static string Code => User.AccountNetwork.Account?.ContinuationCode ?? "";

    static GameUISystem UISystem => GameManager.GetInstance()!.UISystem;

    public void Init()
    {
        generateBtn.SetBtnListener(GenerateEvent);
        closeBtn.Clicked = () => SetActive(false);
        copyIdBtn.Clicked = () => CopyText(accountIdText);
        copyCodeBtn.Clicked = () => CopyText(continuationCodeText);
    }

    public void SetActive(bool isActive)
    {
        if (isActive) UpdateUI();
        Object.ActiveSelf = isActive;
    }

    public void UpdateUI()
    {
        var hasCode = Code != "";
        accountIdText.Value = User.Player.PlayerCode ?? "";
        (continuationCodeText.Value, continuationCodeText.Color) = hasCode ? (Code, darkColor) : (Tools.GetSystemText(SystemText.ContinueAccountTip), lightColor);
        generateBtn.SetBtnState(hasCode ? PublicButton.ButtonState.Disable : PublicButton.ButtonState.Highlight);
        copyCodeBtn.Object.ActiveSelf = hasCode;
    }

    public void GenerateEvent() => LoadUI.Cover(() => User.AccountNetwork.GenerateContinuationCode(() =>
    {
        if (!IsDestroyed) UpdateUI();
    })).Forget();

    public void CloseBox()
    {
        SetActive(false);
        AudioController.Instance?.PlayButtonCancelClickSE();
    }

    public static void CopyText(Text i_text)
    {
        Clipboard.Text = i_text.Value;
        GameManager.GetInstance()!.OpenSystemRemindUI("已複製");
    }

    /// <summary>A tap outside the box closes it.</summary>
    protected override void OnEnabled() => UISystem.RegisterCloseDetect(Canvas.Above(Transform)?.Camera, bgRectTransform, CloseBox);

    protected override void OnDisabled() => GameManager.GetInstance()?.UISystem.UnregisterCloseDetect(bgRectTransform);
}
