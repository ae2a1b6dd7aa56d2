namespace Kelto.LoginScene;

/// <summary>Takes the code that another device has shown, and the account that it belongs to. It stays open until the code was right.</summary>
public sealed class ContinuationCodeInputBox : Component
{
    [Authored("BG/AccountID/InputField")] public InputField accountIDInputField = null!;
    [Authored("BG/ContinuationCode/InputField")] public InputField continuationCodeInputField = null!;
    [Authored("BG/ButtonGroup/ExecuteBtn")] public PublicButton executeBtn = null!;
    [Authored("BG/ButtonGroup/Close")] public PublicButton closeBtn = null!;

    public void Open(Action<ContinuationCodeInfo> execute)
    {
        SetActive(true);
        executeBtn.SetBtnListener(() => execute(GetInfo()));
        closeBtn.SetBtnListener(() => SetActive(false));
    }

    public ContinuationCodeInfo GetInfo() => new(accountIDInputField.Value, continuationCodeInputField.Value);

    public void SetActive(bool active) => Object.ActiveSelf = active;
}
