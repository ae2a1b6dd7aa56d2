namespace Kelto;

/// <summary>The root of the game. It starts everything, changes the scenes and outlives them.</summary>
public sealed partial class GameManager : MonoInstance<GameManager>
{
    const string Title = "提醒", QuitQuestion = "是否離開遊戲？";

    /// <summary>Everything that the first screen needs is there.</summary>
    public bool m_hasInit { get; private set; }

    public GameUISystem UISystem => field ??= Get<GameUISystem>()!;

    public SystemUI? systemUI => SystemUI.GetInstance();

    public UserConfig? UserConfig => ConfigTools.UserConfig;

    public void SetApplicationFPS(int fps) => Loop.TargetFrameRate = Math.Clamp(fps, 30, 60);

    public Camera? GetSystemUICamera() => systemUI?.UICamera;

    public void OpenSystemRemindUI(string msg) => systemUI?.OpenSystemRemindUI(msg);

    /// <summary>Takes over how finely the player wants the game to be drawn.</summary>
    public void SetCameraSetting()
    {
        if (UserConfig?.optionSetting is not { } options) return;
        foreach (var camera in Scenes.FindAll<Camera>()) (camera.AllowsMultisampling, camera.AllowsHdr) = (options.MSAA, options.qualityData.HDR);
    }

    /// <summary>Asks whether the player wants to leave. Whoever stays finds the dialog that was open before.</summary>
    public void ExitGame()
    {
        if (systemUI is not { } canvas || canvas.dialogUI is { Reopen: not null, contentText.Value: QuitQuestion }) return;
        canvas.OpenDialog2Button(Title, QuitQuestion, PublicButton.Next("是", UnsavedChanges.Quit), PublicButton.Other("否", canvas.dialogUI.Reopen));
    }
}
