namespace Kelto.LoginScene;

/// <summary>Input box for an account ID and its continuation code from another device. It stays open until the code is correct.</summary>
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
