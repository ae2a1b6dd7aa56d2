using static Kelto.AddressableTools;

namespace Kelto;

/// <summary>
/// A scene that the player can go to, such as the shop, with everything that is needed to open it.
/// Each destination is described in one method of <see cref="ButtonFunctionTools"/>, in the folder of its screen.
/// </summary>
/// <param name="Scene">Name of the scene.</param>
public sealed record Destination(string Scene)
{
    /// <summary>Other scenes that are loaded together with this one. <see cref="HasShortcutMenu"/> adds the shortcut menu.</summary>
    public string[] AdditionalScenes { get; init; } = [];

    public bool HasShortcutMenu { get; init; } = true;

    /// <summary>Button in the shortcut menu that leads here; null if there is none. The menu hides this button while the player is here.</summary>
    public Enum? Button { get; init; }

    public LoadUIType Cover { get; init; } = LoadUIType.Full;

    /// <summary>Prepares the scene while the loading screen still covers it. Null if there is nothing to prepare.</summary>
    public Func<Task>? SetUp { get; init; }

    /// <summary>Opens this scene again when the player returns from the next one. If it is null, the player cannot return.</summary>
    public Action<Action?>? Return { get; init; }

    /// <summary>
    /// True if the player has left this scene only for a short time, for example to buy something, and will return to the same screen. See
    /// <see cref="GameManager.ReopenOnReturn"/>.
    /// </summary>
    public bool IsLeftTemporarily { get; init; }

    /// <summary>
    /// Runs when the player leaves the scene. Returns an action that opens the current screen again when the player returns; null to open only the scene.
    /// </summary>
    public Func<Action?>? GetReopenAction { get; init; }

    /// <summary>True for the title scene: the current session ends when it opens.</summary>
    public bool EndsSession { get; init; }

    public List<string> Scenes => HasShortcutMenu ? ["ShortcutMenuScene", Scene, .. AdditionalScenes] : [Scene, .. AdditionalScenes];

    /// <summary>
    /// Returns a copy with a further action. It runs when the player comes back to this destination from another scene, and reopens a screen there.
    /// </summary>
    public Destination WithReopenAction(Action screen) => Return is { } back ? this with { Return = done => back(screen + done) } : this;

    /// <param name="done">Runs when the scene is visible.</param>
    public void Open(Action? done = null) => GameManager.GetInstance()!.LoadScene(this, done);
}
