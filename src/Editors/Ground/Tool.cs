namespace Kelto.Editors;

/// <summary>
/// The root of a tool's scene. It knows whether the open file has changed, and asks the author before changes are lost.
/// When content changes, the game reopens its current scene. The scene of a tool stays open and only updates its data.
/// </summary>
public abstract class Tool : Component
{
    /// <summary>Maximum time for which the author must wait for a save before leaving, in seconds.</summary>
    const float LongestWait = 5;

    CatalogEntry? drawn;
    bool isBehind;
    UnsavedChanges changes = null!;

    [Authored] public ToolFoot foot = null!;

    /// <summary>The save button. Ctrl + S clicks it, unless something covers it. It is grey while there is nothing to save.</summary>
    [Authored] public Button? save;

    /// <summary>Covers the whole tool while it saves.</summary>
    [Authored] public SceneObject? busy;

    /// <summary>True if the tool has unsaved changes. Text in a focused input field does not count yet.</summary>
    public abstract bool HasChanges { get; }

    /// <summary>
    /// True if the scene file of this tool has changed and the tool has no unsaved changes. The scene must then be opened again to show the new file.
    /// </summary>
    public bool IsRedrawn => FindScene()?.File != drawn?.File && !HasChanges;

    /// <summary>Saves the changes. Returns false if nothing was saved.</summary>
    public abstract Task<bool> Save();

    /// <summary>
    /// Called after the content has changed. The tool reloads it when no input field is focused, so that the author does not lose typed text.
    /// </summary>
    public void TakeUpContent() => isBehind = true;

    /// <summary>Reloads the content that the tool displays.</summary>
    protected virtual void OnContentRenewed() { }

    /// <summary>
    /// Asks the author whether to save the changes, before something else opens. Returns false if the author wants to stay or if saving has failed.
    /// </summary>
    public async Task<bool> MayLeave()
    {
        // Wait for the end of a running save. If it succeeds, no changes can be lost, and no question is needed.
        for (var start = Clock.UnscaledTime; IsRunning && IsBusy; await MainThread.NextFrame())
        {
            if (Questions.AreOpen || Clock.UnscaledTime - start < LongestWait) continue;
            // The first bake takes minutes, and an error in a source can keep the baker busy forever.
            if (await Questions.Ask("還在儲存", "還在等轉檔程式。現在離開，這次改的可能不會留下來。\n要離開嗎？", "離開", "再等一下", losesWork: true)) return true;
            start = Clock.UnscaledTime;
        }
        if (!IsRunning || !WouldLose()) return true;
        return await Questions.AskToSave() switch
        {
            Leaving.Save => await changes.Save(),
            Leaving.Discard => true,
            _ => false,
        };
    }

    protected bool IsBusy => busy is { ActiveSelf: true };

    /// <summary>Covers the tool while it saves, because a change during that time would be lost.</summary>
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

    protected override void OnCreated() => changes = UnsavedChanges.Register(this, () => HasChanges, Save, MayLeave);

    protected override void OnEnabled()
    {
        drawn = FindScene();
        save?.Clicked = () =>
        {
            if (WouldLose()) changes.Save().Forget();
            else foot?.Say("沒有改過的地方，不用儲存。");
        };
    }

    protected override void OnUpdate()
    {
        if (isBehind && InputField.Focused.OrNull() is null)
        {
            isBehind = false;
            OnContentRenewed();
        }
        if (save is null) return;
        if (Input.IsShortcut && Input.WasPressed(Key.S) && Hits.First(save.Rect.GetScreenCenter())?.Transform.IsBelow(save.Transform) == true)
            SaveWhileTyping().Forget();
        // Enable the button also while the author is typing. The click on the button ends the typing, and only then does the text count as a change.
        save.Interactable = HasChanges || InputField.Focused.OrNull() is not null;
    }

    /// <summary>Saves the changes. Afterwards, the author continues to type at the same position.</summary>
    async Task SaveWhileTyping()
    {
        var field = InputField.Focused.OrNull();
        var caret = field?.CaretPosition ?? 0;
        if (WouldLose()) await changes.Save();
        // The save may have rebuilt the input field or asked a question. Only return to the field if it still exists and no question is open.
        if (InputField.Focused.OrNull() is null && !Questions.AreOpen) field.OrNull()?.FocusAt(caret);
    }

    CatalogEntry? FindScene() => Content.Catalog.Find("scene", Object.Scene!.Name);

    /// <summary>Returns true if there are unsaved changes. Leaves the focused input field first, so that its text counts, too.</summary>
    protected bool WouldLose()
    {
        InputField.Focused.OrNull()?.Leave();
        return HasChanges;
    }
}
