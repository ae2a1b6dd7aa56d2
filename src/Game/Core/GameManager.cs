using Kelto.BattleScene;
using Kelto.Networking;

namespace Kelto;

/// <summary>The root of the game. It starts everything, changes the scenes and outlives them.</summary>
public sealed partial class GameManager : MonoInstance<GameManager>
{
    const string Title = "提醒", QuitQuestion = "是否離開遊戲？", StartFault = "遊戲無法啟動，請確認網路連線後再試一次。";

    [Authored] public UserNetwork userNetwork = null!;

    static GameManager() => Loop.Restarted += static () => IAPController = null;

    public PVPBattleData pvpBattleData { get; } = new();

    public GameUISystem UISystem => field ??= Get<GameUISystem>()!;

    /// <summary>The battle that is fought, and what comes after it.</summary>
    public BattleData battleData { get; } = new();

    /// <summary>Everything that the first screen needs is there.</summary>
    public bool m_hasInit { get; private set; }

    /// <summary>Null before the player first comes to the main menus.</summary>
    public static IAPurchasingController? IAPController { get; private set; }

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

    /// <summary>Opens the way to the store.</summary>
    public void InitIapController()
    {
        IAPController = new IAPurchasingController();
        IAPController.Initialized();
    }

    /// <summary>Asks whether the player wants to leave. Whoever stays finds the dialog that was open before.</summary>
    public void ExitGame()
    {
        if (systemUI is not { } canvas || canvas.dialogUI is { Reopen: not null, contentText.Value: QuitQuestion }) return;
        canvas.OpenDialog2Button(Title, QuitQuestion,
            new PublicButton.ButtonEntry { text = "是", buttonState = PublicButton.ButtonState.Highlight, onClick = Loop.Quit },
            new PublicButton.ButtonEntry { text = "否", onClick = canvas.dialogUI.Reopen });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.KeepAcrossScenes();
        SetApplicationFPS(30);
#if !DEBUG
        Log.ToConsole = false;
#endif
        userNetwork.Initialize();
    }

    /// <summary>An outdated client goes no further than this.</summary>
    protected override void OnStarted() => LoadUI.Cover(() => userNetwork.CheckVersion(() => SystemUI.Insist(DoAwake, StartFault).Forget())).Forget();

    protected override void OnUpdate()
    {
        if (Input.WasPressed(Key.Escape) && InputField.Focused is null) ExitGame();
        UISystem.ClickCloseDetection();
        userNetwork.NetworkUpdate();
    }

    protected override void OnDestroyed() => ConfigTools.SaveUserConfig();

    async Task DoAwake()
    {
        await LoadUI.Cover(async () =>
        {
            await AddressableTools.UpdateAddressableCatalog();
            await PresetBatches.LoadAtStart();
            systemUI!.Initialize();
        });
        await AddressableTools.DownloadLabelsAsync("SystemResource", AddressableTools.LoadUIType.Full);
        ConfigTools.LoadUserConfig();
        SetCameraSetting();
        await ConfigTools.LoadGameConfig();
        m_hasInit = true;
    }
}
