namespace Kelto.Networking;

/// <summary>Hears what is said to everybody.</summary>
public sealed class GlobalChatExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    [ExecuteCommand(SBCommand.GlobalChat_PushSay)]
    public void ChatDisplay(string line)
    {
        Scenes.Find<PvpExample>()?.chatIncomingMessages.Enqueue(line);
        userNetwork.UserNetworkEvent.GlobalChatSaid.Notify(line);
    }
}
