namespace Kelto.MainScene;

/// <summary>Opens the chat without the other menus, and connects it to the world channel if the player is logged in.</summary>
public sealed class ChatSample : Component
{
    [Authored] public ChatUI chat = null!;

    protected override void OnStarted()
    {
        chat.Initialize(chat.Object, null);
        chat.Show(false);
        Connect().Forget();
    }

    protected override void OnDestroyed() => UserNetwork.GetInstance()?.GlobalChatSocketManager.Close();

    static async Task Connect()
    {
        if (UserNetwork.GetInstance() is not { } user || await user.PvpNetwork.ConnectionToGlobalChat() is not { } address) return;
        user.GlobalChatSocketManager.SetCookies(user.NetworkManager.cookies);
        await user.GlobalChatSocketManager.Connect(address + "/GlobalChat");
    }
}
