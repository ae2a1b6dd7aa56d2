/*
 * Hands each chat line that the server pushes to a queue and then to an event.
 */
namespace Kelto.Networking;

/// <summary>Receives the messages of the global chat.</summary>
public sealed class GlobalChatExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    [ExecuteCommand(SBCommand.GlobalChat_PushSay)]
    public void ChatDisplay(string line)
    {
        // Without a PvpExample, only the event receives the line.
        Scenes.Find<PvpExample>()?.chatIncomingMessages.Enqueue(line);
        userNetwork.UserNetworkEvent.GlobalChatSaid.Notify(line);
    }
}
