using Kelto.MainScene;

namespace Kelto.Editors;

/// <summary>A test panel for the guild connection. It can also open the guild screen.</summary>
public sealed class GuildConnectTest : Component
{
    const string Screen = "GuildUIScene";

    bool isBusy;

    [Authored] public Text state = null!;

    static UserNetwork? User => UserNetwork.GetInstance();

    static WebSocketManager? GSM => User?.GuildSocketManager;

    public void ConnectToGuild()
    {
        if (!isBusy) Connect().Forget();
    }

    public void LeaveGuild() => GSM?.SendCommand(SBCommand.LeaveGuild);

    /// <summary>Opens the guild screen. This works only in the main menus, because they contain the screen.</summary>
    public void OpenGuild()
    {
        if (MainManager.GetInstance() is not { IsInitDone: true } menus || menus.IsNowShowUI(menus.mainGuildUIControl)) return;
        if (menus.mainGuildUIControl.Exists()) menus.OpenUI(menus.mainGuildUIControl, null);
        else GameManager.GetInstance()!.LoadSceneAdditive(Screen, i_done: () => menus.OpenUI(menus.mainGuildUIControl, null));
    }

    protected override void OnUpdate() => state.Value = isBusy ? "連線中…" : GSM is { IsConnected: true } ? "已連上公會頻道" : "沒有連線";

    async Task Connect()
    {
        isBusy = true;
        if (User is { } user && await user.GuildNetwork.JoinGuildRoom() is { } host)
        {
            user.GuildSocketManager.SetCookies(user.NetworkManager.cookies);
            await user.GuildSocketManager.Connect($"{new Uri(user.NetworkConfig.SocketAddress).Scheme}://{host}/Guild");
        }
        isBusy = false;
    }
}
