using Kelto.BattleScene;
using Kelto.Networking;

namespace Kelto;

public sealed partial class GameManager
{
    const string StartErrorText = "遊戲無法啟動，請確認網路連線後再試一次。";

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.KeepAcrossScenes();
        SetApplicationFPS(30);
#if !DEBUG
        Log.ToConsole = false;
#endif
        userNetwork.Initialize();
        userNetwork.WebSocketManager.Registry(userNetwork.PVPBattleExecutor);
    }

    /// <summary>Checks the version of the client. An outdated client does not start the game.</summary>
    protected override void OnStarted() => LoadUI.Cover(() => userNetwork.CheckVersion(ContinueStart)).Forget();

    protected override void OnUpdate()
    {
        if (Input.WasPressed(Key.Escape) && InputField.Focused is null) ExitGame();
        UISystem.ClickCloseDetection();
        userNetwork.NetworkUpdate();
    }

    protected override void OnDestroyed()
    {
        ConfigTools.SaveUserConfig();
        base.OnDestroyed();
    }

    void ContinueStart() => SystemUI.RunWithRetry(DoAwake, StartErrorText).Forget();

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
