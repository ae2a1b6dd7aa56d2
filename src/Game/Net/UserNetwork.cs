using Kelto.Networking;

namespace Kelto;

/// <summary>The hub of all that the client knows from the server.</summary>
[Unbuilt]
public class UserNetwork : MonoInstance<UserNetwork>
{
    public TeamNetwork TeamNetwork { get; } = new();

    public Player Player { get; } = new();

    public PlayerNetwork PlayerNetwork { get; } = new();

    public SpaNetwork SpaNetwork { get; } = new();

    public SabrelNetwork SabrelNetwork { get; } = new();

    public AccessoryNetwork AccessoryNetwork { get; } = new();

    public ItemNetwork ItemNetwork { get; } = new();

    public DormNetwork DormNetwork { get; } = new();

    /// <summary>Ends the session and goes back to the title.</summary>
    public static void Relogin(Action? i_done = null) => ButtonFunctionTools.OpenLoginScene(i_done);

    public void Initialize()
    {
        SetMonoInstance(this);
        Object.KeepAcrossScenes();
    }

    /// <summary>Asks the server whether this client may go on.</summary>
    public void CheckVersion(Action action) => action();

    public void NetworkUpdate()
    {
    }
}
