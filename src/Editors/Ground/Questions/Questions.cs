namespace Kelto.Editors;

/// <summary>
/// What a tool cannot go on without: <c>if (await Questions.Ask("系統訊息", "確定要刪除劇情: 101?")) …</c>
/// A veil takes all input until it is answered. Further ones wait for their turn; whoever asks the same again in every frame gets the one answer.
/// </summary>
public static class Questions
{
    /// <summary>Over the lists of dropdowns.</summary>
    const int Order = 32000;

    static readonly Dictionary<string, Task> open = [];
    static Task last = Task.CompletedTask;

    static Questions() => Loop.Restarted += static () =>
    {
        open.Clear();
        last = Task.CompletedTask;
    };

    /// <summary>While it is true, keys and the mouse belong to a question, not to the scene.</summary>
    public static bool AreOpen => open.Count > 0;

    /// <param name="no">Empty for a question with one answer.</param>
    /// <param name="losesWork">True if "yes" can lose work. The Enter key then does not confirm it.</param>
    public static Task<bool> Ask(string title, string text, string yes = "是", string no = "否", bool losesWork = false)
        => Once<ToolQuestion, bool>($"{title}\n{text}", "ToolQuestion.prefab", panel => panel.Ask(title, text, yes, no, losesWork));

    public static Task Tell(string title, string text)
        => Once<ToolQuestion, bool>($"{title}\n{text}", "ToolQuestion.prefab", panel => panel.Ask(title, text, "知道了", ""));

    /// <summary>Lets a name be written, without what it has to begin with; null where the user thought better of it.</summary>
    public static Task<string?> AskName(string title, string start = "", string name = "")
        => Once<ToolNaming, string?>($"{title}\n{start}", "ToolNaming.prefab", panel => panel.Ask(title, start, name));

    /// <summary>Lets the path of a folder be written that is there, on this machine and not in the content.</summary>
    public static Task<string?> AskFolder(string title, string folder = "")
        => Once<ToolNaming, string?>($"{title}\n{folder}", "ToolNaming.prefab", panel => panel.AskFolder(title, folder));

    /// <summary>Lets one of several files be chosen, each a path with "/" whose folders can be opened; null where the user thought better of it.</summary>
    /// <param name="folder">Where to begin.</param>
    public static Task<string?> Choose(string title, IReadOnlyList<string> paths, string folder = "")
        => Once<ToolChooser, string?>($"{title}\n{folder}", "ToolChooser.prefab", panel => panel.Ask(title, paths, folder));

    /// <summary>Asks with a sheet of one's own.</summary>
    internal static Task<T?> Once<TPanel, T>(string question, string template, Func<TPanel, Task<T?>> ask) where TPanel : Component
    {
        if (open.TryGetValue(question, out var known) && known is Task<T?> same) return same;
        var answer = Show(last, question, template, ask);
        if (!answer.IsCompleted) open[question] = last = answer;
        return answer;
    }

    static async Task<T?> Show<TPanel, T>(Task before, string question, string template, Func<TPanel, Task<T?>> ask) where TPanel : Component
    {
        // An earlier one has its own veil, and has to be answered first.
        if (!before.IsCompleted) await Task.WhenAny(before);
        var veil = MakeVeil();
        InputField.Focused?.Leave();
        try
        {
            var panel = await Assets.Load<SceneObject>(template) ?? throw new InvalidOperationException($"The content lacks {template}.");
            // The scene may have been left meanwhile.
            return veil.IsDestroyed ? default : await ask(panel.Copy(veil).Get<TPanel>()!);
        }
        finally
        {
            open.Remove(question);
            veil.OrNull()?.Destroy();
        }
    }

    /// <summary>At once, while the rest is still loaded.</summary>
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
