namespace Kelto.Editors;

/// <summary>
/// The root of a tool's scene. It knows what is open and whether that has changed, and asks before changes are lost.
/// Content that is stored does not open its scene anew, as it does with those of the game.
/// </summary>
public abstract class Tool : Component
{
    CatalogEntry? drawn;
    bool isBehind;

    [Authored] public ToolFoot foot = null!;

    /// <summary>Ctrl + S presses it, where nothing lies over it. It is grey while there is nothing to store.</summary>
    [Authored] public Button? save;

    /// <summary>Lies over everything while something is stored.</summary>
    [Authored] public SceneObject? busy;

    /// <summary>Whether something would be lost.</summary>
    public abstract bool HasChanges { get; }

    /// <summary>Whether the scene of the tool itself was written anew, and nothing is lost by opening it again.</summary>
    public bool IsRedrawn => FindScene()?.File != drawn?.File && !HasChanges;

    /// <summary>False where nothing was stored.</summary>
    public abstract Task<bool> Save();

    /// <summary>The content has changed, by this tool or outside of it. It waits until nobody is writing in a field, or the words would be lost.</summary>
    public void TakeUpContent() => isBehind = true;

    /// <summary>What a tool shows of the content, it loads again.</summary>
    protected virtual void OnContentRenewed() { }

    /// <summary>To be asked before something else is opened in place of what is open.</summary>
    public async Task<bool> MayLeave() => !WouldLose() || await Questions.Ask("還沒儲存", "離開的話，改過的地方會不見。", "不儲存", "留下來", losesWork: true);

    protected bool IsBusy => busy is { ActiveSelf: true };

    /// <summary>Takes all input while it stores: what would be changed meanwhile would be lost.</summary>
    protected async Task<bool> Cover(Func<Task<bool>> store)
    {
        busy?.ActiveSelf = true;
        try
        {
            return await store();
        }
        finally
        {
            busy.OrNull()?.ActiveSelf = false;
        }
    }

    protected override void OnCreated() => UnsavedChanges.Register(this, () => HasChanges, Save, MayLeave);

    protected override void OnEnabled()
    {
        drawn = FindScene();
        save?.Clicked = () => Save().Forget();
    }

    protected override void OnUpdate()
    {
        if (isBehind && InputField.Focused.OrNull() is null)
        {
            isBehind = false;
            OnContentRenewed();
        }
        if (save is null) return;
        if (Input.IsShortcut && Input.WasPressed(Key.S) && Hits.First(save.Rect.GetScreenCenter())?.Transform.IsBelow(save.Transform) == true && WouldLose())
            save.Clicked!();
        save.Interactable = HasChanges;
    }

    CatalogEntry? FindScene() => Content.Catalog.Find("scene", Object.Scene!.Name);

    /// <summary>What is just being written in a field counts, too.</summary>
    bool WouldLose()
    {
        InputField.Focused.OrNull()?.Leave();
        return HasChanges;
    }
}
