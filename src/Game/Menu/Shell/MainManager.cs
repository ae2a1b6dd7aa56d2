namespace Kelto.MainScene;

/// <summary>Shows the menus of the main scene one at a time and knows the way back.</summary>
[Unbuilt]
public sealed class MainManager : GameSceneManager<MainManager>
{
    [Authored] public TopMainUIControl? topMainUIControl;

    public TeamUIControl? teamUIControl { get; set; }

    public CharacterListUIControl? characterListUIControl { get; set; }

    public Task InitializeOpenUI(bool i_openMainUI) => Task.CompletedTask;

    public void CheckJustEnteredUIState()
    {
    }

    public void OpenUI(UIControl? uiControl, EventArgs? e) => uiControl?.ShowUI(e);

    public bool IsNowShowUI(UIControl? uiControl) => false;

    public void ReturnPrevUI()
    {
    }

    public void ReturnMainUI()
    {
    }

    public void ClearAllUIHistory()
    {
    }
}
