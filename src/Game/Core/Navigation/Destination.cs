using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// A place that the player can go to, such as the shop: its scene and everything that is needed to open it.
/// Each place is described in one method of <see cref="ButtonFunctionTools"/>, in the folder of its screen.
/// </summary>
/// <param name="Scene">Name of the scene.</param>
public sealed record Destination(string Scene)
{
    /// <summary>Other scenes that are loaded with the place. The shortcut menu is added by <see cref="HasShortcutMenu"/>.</summary>
    public string[] AdditionalScenes { get; init; } = [];

    public bool HasShortcutMenu { get; init; } = true;

    /// <summary>Button of the place in the shortcut menu; null if it has none. The menu does not offer this button while the player is there.</summary>
    public Enum? Button { get; init; }

    public LoadUIType Cover { get; init; } = LoadUIType.Full;

    /// <summary>Prepares the place while the loading screen still covers it. Null if there is nothing to prepare.</summary>
    public Func<Task>? SetUp { get; init; }

    /// <summary>Reopens the place when the player returns from the next one. If it is null, the player cannot return.</summary>
    public Action<Action?>? Return { get; init; }

    /// <summary>Whether the player has left a screen of the place only for a moment, see <see cref="GameManager.ReopenOnReturn"/>.</summary>
    public bool IsLeftTemporarily { get; init; }

    /// <summary>Runs when the player leaves the place. Returns an action that opens the current screen again when the player returns; null if nothing is to be opened.</summary>
    public Func<Action?>? GetReopenAction { get; init; }

    /// <summary>True for the title: the current session ends when it opens.</summary>
    public bool EndsSession { get; init; }

    public List<string> Scenes => HasShortcutMenu ? ["ShortcutMenuScene", Scene, .. AdditionalScenes] : [Scene, .. AdditionalScenes];

    /// <summary>Returns the same place with a further action that runs when the player returns to it.</summary>
    public Destination WithReopenAction(Action screen) => Return is { } back ? this with { Return = done => back(screen + done) } : this;

    /// <param name="done">Runs when the place is visible.</param>
    public void Open(Action? done = null) => GameManager.GetInstance()!.LoadScene(this, done);
}
