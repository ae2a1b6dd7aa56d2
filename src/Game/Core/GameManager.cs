namespace Kelto;

/// <summary>The root object of the game. It starts all services, changes the scenes, and stays loaded when a scene is unloaded.</summary>
public sealed partial class GameManager : MonoInstance<GameManager>
{
    const string Title = "提醒", QuitQuestion = "是否離開遊戲？";

    /// <summary>True when everything that the first screen needs is loaded.</summary>
    public bool m_hasInit { get; private set; }

    public GameUISystem UISystem => field ??= Get<GameUISystem>()!;

    public SystemUI? systemUI => SystemUI.GetInstance();

    public UserConfig? UserConfig => ConfigTools.UserConfig;

    public void SetApplicationFPS(int fps) => Loop.TargetFrameRate = Math.Clamp(fps, 30, 60);

    public Camera? GetSystemUICamera() => systemUI?.UICamera;

    public void OpenSystemRemindUI(string msg) => systemUI?.OpenSystemRemindUI(msg);

    /// <summary>Applies the player's options for anti-aliasing and HDR to all cameras.</summary>
    public void SetCameraSetting()
    {
        if (UserConfig?.optionSetting is not { } options) return;
        foreach (var camera in Scenes.FindAll<Camera>()) (camera.AllowsMultisampling, camera.AllowsHdr) = (options.MSAA, options.qualityData.HDR);
    }

    /// <summary>Asks whether the player wants to quit the game. If the answer is no, the dialog that was open before is opened again.</summary>
    public void ExitGame()
    {
        if (systemUI is not { } canvas || canvas.dialogUI is { Reopen: not null, contentText.Value: QuitQuestion }) return;
        canvas.OpenDialog2Button(Title, QuitQuestion, PublicButton.Next("是", UnsavedChanges.Quit), PublicButton.Other("否", canvas.dialogUI.Reopen));
    }
}
