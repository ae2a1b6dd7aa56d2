namespace Kelto;

/// <summary>
/// Changes of a screen that are lost when the screen closes. The screen registers them once, with <see cref="Register"/>.
/// Whenever the player leaves a scene or quits the game, <see cref="SaveOrAsk"/> runs first. See docs/game.md.
/// </summary>
public sealed class UnsavedChanges
{
    const string NotSavedQuestion = "有些變更還沒存到伺服器。\n現在離開，這些變更就不見了。";

    /// <summary>Maximum time for saving, in seconds. After that, the player decides whether to wait.</summary>
    const double SaveTimeout = 5;

    /// <summary>Maximum time for saving if the operating system ends the game, in seconds.</summary>
    const double SystemSaveTimeout = 2;

    static readonly List<UnsavedChanges> registered = [];

    readonly Component owner;
    readonly Func<bool> hasChanges;
    readonly Func<Task<bool>> save;
    readonly Func<Task<bool>>? ask;
    Task<bool> saving = Task.FromResult(true);

    /// <summary>True while <see cref="SaveWithRetry"/> is running.</summary>
    bool isSending;

    static UnsavedChanges() => Loop.Restarted += Clear;

    UnsavedChanges(Component owner, Func<bool> exist, Func<Task<bool>> save, Func<Task<bool>>? ask)
        => (this.owner, this.hasChanges, this.save, this.ask) = (owner, exist, save, ask);

    /// <summary>True if there are changes about which the player must decide, such as an edited furniture layout.</summary>
    public static bool NeedDecision => registered.Exists(static changes => changes is { ask: not null, IsOpen: true });

    /// <summary>
    /// True while changes are saved because the player leaves. If that fails, a dialog asks the player what to do, so other error messages are not needed.
    /// </summary>
    public static bool AsksAboutFailures => registered.Exists(static changes => changes.isSending);

    bool IsOpen => owner.Exists() && hasChanges();

    /// <summary>Registers the changes of a screen, once. The registration ends when its owner is destroyed.</summary>
    /// <param name="hasChanges">Returns whether anything is unsaved now.</param>
    /// <param name="save">
    /// Saves the changes. Returns false if that failed. If <paramref name="ask"/> is set, this only runs when the operating system ends the game.
    /// </param>
    /// <param name="ask">
    /// Asks the player what to do with the changes, and does it. Returns false if the player wants to stay.
    /// If this is null, the changes are saved without a question.
    /// </param>
    public static UnsavedChanges Register(Component owner, Func<bool> hasChanges, Func<Task<bool>> save, Func<Task<bool>>? ask = null)
    {
        var changes = new UnsavedChanges(owner, hasChanges, save, ask);
        registered.RemoveAll(static changes => !changes.owner.Exists());
        registered.Add(changes);
        return changes;
    }

    /// <summary>Saves all changes, or asks the player about them. Returns false if the player wants to stay.</summary>
    public static async Task<bool> SaveOrAsk()
    {
        // End the text input first: the text that the player is typing may be an unsaved change.
        InputField.Focused.OrNull()?.Leave();
        foreach (var changes in registered.ToList())
            if (!await changes.Resolve()) return false;
        return true;
    }

    /// <summary>Closes the game, unless the player wants to stay because of unsaved changes.</summary>
    public static async void Quit()
    {
        if (await SaveOrAsk()) Loop.Quit();
    }

    /// <summary>
    /// Closes the game because the operating system requests it. There is no time for questions: saves what can be saved within
    /// <see cref="SystemSaveTimeout"/>.
    /// </summary>
    public static async void QuitWithoutQuestion()
    {
        try
        {
            InputField.Focused.OrNull()?.Leave();
            var saves = registered.FindAll(static changes => changes.IsOpen).ConvertAll(static changes => changes.Save());
            await Task.WhenAny(Task.WhenAll(saves), MainThread.Delay(SystemSaveTimeout));
        }
        finally
        {
            Loop.Quit();
        }
    }

    /// <summary>Forgets all changes, because the account that they belong to no longer exists.</summary>
    public static void Clear() => registered.Clear();

    /// <summary>Saves the changes. If a save is already running, waits for it instead of sending the request twice.</summary>
    public Task<bool> Save() => saving.IsCompleted ? saving = save() : saving;

    async Task<bool> Resolve()
    {
        try
        {
            return !IsOpen || await (ask ?? SaveWithRetry)();
        }
        catch (Exception exception)
        {
            // Log the error and continue: an error in one screen must not prevent the player from closing the game.
            Log.Error(exception);
            return true;
        }
    }

    async Task<bool> SaveWithRetry()
    {
        isSending = true;
        try
        {
            while (IsOpen && !await LoadUI.Cover(SaveInTime))
            {
                var answer = await Dialogs.Ask("尚未儲存", NotSavedQuestion, "再試一次", "直接離開");
                if (answer != 0) return answer == 1;
            }
            return true;
        }
        finally
        {
            isSending = false;
        }
    }

    async Task<bool> SaveInTime()
    {
        var result = Save();
        await Task.WhenAny(result, MainThread.Delay(SaveTimeout));
        if (result.Exception is { } exception) Log.Error(exception);
        return result is { IsCompletedSuccessfully: true, Result: true };
    }
}
