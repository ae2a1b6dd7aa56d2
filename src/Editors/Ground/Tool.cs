namespace Kelto.Editors;

/// <summary>
/// The root of a tool's scene. It knows what is open and whether that has changed, and asks before changes are lost.
/// Content that is stored does not open its scene anew, as it does with those of the game.
/// </summary>
public abstract class Tool : Component
{
    CatalogEntry? drawn;

    [Authored] public ToolFoot foot = null!;

    /// <summary>Whether something would be lost.</summary>
    public abstract bool HasChanges { get; }

    /// <summary>Whether the scene of the tool itself was written anew, and nothing is lost by opening it again.</summary>
    public bool IsRedrawn => FindScene()?.File != drawn?.File && !HasChanges;

    /// <summary>False where nothing was stored.</summary>
    public abstract Task<bool> Save();

    /// <summary>The content has changed, by this tool or outside of it. What a tool shows of it, it loads again.</summary>
    public virtual void OnContentRenewed() { }

    /// <summary>To be asked before something else is opened in place of what is open.</summary>
    public async Task<bool> MayLeave() => !HasChanges || await Questions.Ask("還沒儲存", "離開的話，改過的地方會不見。", "不儲存", "留下來");

    protected override void OnEnabled() => (Loop.MayQuit, drawn) = (MayQuit, FindScene());

    protected override void OnDisabled() => Loop.MayQuit = null;

    CatalogEntry? FindScene() => Content.Catalog.Find("scene", Object.Scene!.Name);

    bool MayQuit()
    {
        if (HasChanges) QuitIfWished().Forget();
        return !HasChanges;
    }

    async Task QuitIfWished()
    {
        if (await MayLeave()) Loop.Quit();
    }
}
