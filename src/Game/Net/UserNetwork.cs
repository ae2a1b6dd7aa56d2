using Kelto.Networking;

namespace Kelto;

/// <summary>The hub of all that the client knows from the server.</summary>
[Unbuilt]
public class UserNetwork
{
    public static UserNetwork? Instance { get; set; }

    public Player Player { get; } = new();

    public PlayerNetwork PlayerNetwork { get; } = new();

    public SpaNetwork SpaNetwork { get; } = new();

    public SabrelNetwork SabrelNetwork { get; } = new();

    public AccessoryNetwork AccessoryNetwork { get; } = new();

    public ItemNetwork ItemNetwork { get; } = new();

    public DormNetwork DormNetwork { get; } = new();
}
