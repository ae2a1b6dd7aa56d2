namespace Kelto.Editors;

/// <summary>
/// Dialogs in which a tool asks the author a question: <c>if (await Questions.Ask("系統訊息", "確定要刪除劇情: 101?")) …</c>
/// An open dialog blocks all other input. Several dialogs appear one after the other. If the same question is already open, no second dialog appears,
/// and all callers get the same answer.
/// </summary>
public static class Questions
{
    /// <summary>Display order of the dialogs. They must cover the open lists of dropdowns.</summary>
    const int Order = 32000;

    static readonly Dictionary<string, Task> open = [];
    static Task last = Task.CompletedTask;

    static Questions() => Loop.Restarted += static () =>
    {
        open.Clear();
        last = Task.CompletedTask;
    };

    /// <summary>True while a dialog is open. The scene must then ignore the keyboard and the mouse.</summary>
    public static bool AreOpen => open.Count > 0;

    /// <param name="no">Text of the second button; empty for a dialog with only one button.</param>
    /// <param name="losesWork">True if "yes" can lose work. The Enter key then does not confirm the dialog.</param>
    public static Task<bool> Ask(string title, string text, string yes = "是", string no = "否", bool losesWork = false)
        => Once<ToolQuestion, bool>($"{title}\n{text}", "ToolQuestion.prefab", panel => panel.Ask(title, text, yes, no, losesWork));

    public static Task Tell(string title, string text)
        => Once<ToolQuestion, bool>($"{title}\n{text}", "ToolQuestion.prefab", panel => panel.Ask(title, text, "知道了", ""));

    /// <summary>Asks the author what to do with unsaved changes.</summary>
    public static Task<Leaving> AskToSave() => Once<ToolLeaving, Leaving>("Leaving", "ToolLeaving.prefab", static panel => panel.Ask());

    /// <summary>Asks the author to type a name. Returns null if the author cancels.</summary>
    /// <param name="start">Fixed text before the name. It is not part of the result.</param>
    /// <param name="name">Text that the input field contains at first.</param>
    public static Task<string?> AskName(string title, string start = "", string name = "")
        => Once<ToolNaming, string?>($"{title}\n{start}", "ToolNaming.prefab", panel => panel.Ask(title, start, name));

    /// <summary>Asks the author to type the path of an existing folder on this computer. Returns null if the author cancels.</summary>
    public static Task<string?> AskFolder(string title, string folder = "")
        => Once<ToolNaming, string?>($"{title}\n{folder}", "ToolNaming.prefab", panel => panel.AskFolder(title, folder));

    /// <summary>Asks the author to select a file. Returns null if the author cancels.</summary>
    /// <param name="paths">Files to select from, with "/" between the folders.</param>
    /// <param name="folder">Folder that is displayed first.</param>
    public static Task<string?> Choose(string title, IReadOnlyList<string> paths, string folder = "")
        => Once<ToolChooser, string?>($"{title}\n{folder}", "ToolChooser.prefab", panel => panel.Ask(title, paths, folder));

    /// <summary>Shows a dialog with a template of its own. If a dialog for the same question is open, this returns its answer.</summary>
    internal static Task<T?> Once<TPanel, T>(string question, string template, Func<TPanel, Task<T?>> ask) where TPanel : Component
    {
        if (open.TryGetValue(question, out var known) && known is Task<T?> same) return same;
        var answer = Show(last, question, template, ask);
        if (!answer.IsCompleted) open[question] = last = answer;
        return answer;
    }

    static async Task<T?> Show<TPanel, T>(Task before, string question, string template, Func<TPanel, Task<T?>> ask) where TPanel : Component
    {
        // Dialogs appear one after the other: wait until the previous one is answered.
        if (!before.IsCompleted) await Task.WhenAny(before);
        var veil = MakeVeil();
        InputField.Focused?.Leave();
        try
        {
            var panel = await Assets.Load<SceneObject>(template) ?? throw new InvalidOperationException($"The content lacks {template}.");
            // The author may have left the scene during the load.
            return veil.IsDestroyed ? default : await ask(panel.Copy(veil).Get<TPanel>()!);
        }
        finally
        {
            open.Remove(question);
            veil.OrNull()?.Destroy();
        }
    }

    /// <summary>Creates the input blocker, which is needed even before the dialog is loaded.</summary>
    static SceneObject MakeVeil()
    {
        var veil = SceneObject.Unplaced("Question", isRect: true);
        veil.Layer = Layers.GetIndex("UI");
        veil.Add<CanvasScaler>();
        veil.Add<Canvas>().Order = Order;
        Scenes.Active.Add(veil);
        var cover = new SceneObject("Cover", veil);
        cover.Rect.Fill();
        cover.Add<Image>().Color = Color.Clear;
        return veil;
    }
}
