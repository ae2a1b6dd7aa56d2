using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// A place that the player goes to. All that there is to know of it stands together, beside its room, in the operation that
/// <see cref="ButtonFunctionTools"/> gets from there.
/// </summary>
/// <param name="Scene">The scene that it is.</param>
public sealed record Place(string Scene)
{
    /// <summary>The scenes that come with it, beside the menu that leads from place to place.</summary>
    public string[] Companions { get; init; } = [];

    public bool HasShortcutMenu { get; init; } = true;

    /// <summary>What stands for the place in that menu, which does not offer the way to where the player is.</summary>
    public Enum? Button { get; init; }

    public LoadUIType Cover { get; init; } = LoadUIType.Full;

    /// <summary>Sets the place up while the screen is still covered.</summary>
    public Func<Task>? SetUp { get; init; }

    /// <summary>Leads here again from the next place. Without it there is no way back.</summary>
    public Action<Action?>? Return { get; init; }

    /// <summary>Whether nothing of this run goes on there.</summary>
    public bool EndsRun { get; init; }

    public List<string> Scenes => HasShortcutMenu ? ["ShortcutMenuScene", Scene, .. Companions] : [Scene, .. Companions];

    /// <param name="done">Runs when the place can be seen.</param>
    public void Open(Action? done = null) => GameManager.GetInstance()!.LoadScene(this, done);
}
