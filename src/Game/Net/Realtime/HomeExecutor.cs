namespace Kelto.Networking;

/// <summary>Receives chat messages for the test screen <see cref="PvpExample"/>.</summary>
public sealed class HomeExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    [ExecuteCommand(SBCommand.ChatDisplay)]
    public void ChatDisplay(string line) => Scenes.Find<PvpExample>()?.incomingMessages.Enqueue(line);

    [ExecuteCommand(1003)]
    public void A1003(AMsg message)
    {
    }
}
