using Kelto.MainScene;

namespace Kelto.SpaScene;

/// <summary>The spa, where units recover from fatigue. It consists of the main screen and the list in which the player selects units.</summary>
public sealed partial class SpaManager : GameSceneManager<SpaManager>
{
    const double UnitListTimeout = 5;

    [Authored] public SpaUIControl spaUI = null!;

    /// <summary>List of units; null until its scene is loaded.</summary>
    public CharacterListUIControl? characterListUIControl => CharacterListUIControl.GetInstance();

    public bool IsInitDone { get; private set; }

    public UIControl? nowShowUI { get; private set; }

    public async Task AfterLoadScene()
    {
        await MainThread.Until(() => characterListUIControl.Exists(), UnitListTimeout);
        await characterListUIControl!.InitializeAsync(uiCanvasControl, uiCanvasTopControl);
        IsInitDone = true;
    }

    /// <summary>Closes the current screen and opens another one.</summary>
    public void OpenUI(UIControl screen, EventArgs? e)
    {
        nowShowUI?.HideUI(null);
        screen.ShowUI(e);
        nowShowUI = screen;
        if (screen.bgm is [var music, ..]) AudioController.Instance?.PlayBGM(music, false, 0);
    }

    /// <summary>Returns to the main screen of the game, or to the stage from which the player has sent the team to the spa.</summary>
    public void ReturnToMainScene()
    {
        if (!GameManager.GetInstance()!.ReturnToOpenScreen()) ButtonFunctionTools.BackToMain();
    }

    protected override void DoAwake()
    {
        spaUI.Initialize(uiCanvasControl, uiCanvasTopControl);
        OpenUI(spaUI, null);
        AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);
    }
}
