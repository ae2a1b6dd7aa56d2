namespace Kelto;

/// <summary>Tries the sockets out.</summary>
[Unbuilt]
public sealed class PvpExample : Component
{
    [Authored] public Text roomIdText = null!, playerListText = null!;

    public Queue<string> incomingMessages { get; } = [];

    public Queue<string> chatIncomingMessages { get; } = [];
}
