namespace Kelto.Networking;

/// <summary>Hears what is said around the player.</summary>
public sealed class HomeExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    [ExecuteCommand(SBCommand.ChatDisplay)]
    public void ChatDisplay(string line) => Scenes.Find<PvpExample>()?.incomingMessages.Enqueue(line);

    [ExecuteCommand(1003)]
    public void A1003(AMsg message)
    {
    }
}
