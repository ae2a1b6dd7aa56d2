namespace Kelto;

/// <summary>
/// The canvas above all scenes, with the dialogs and panels that every screen uses. Each dialog exists only once: opening it again replaces its content.
/// Features add their own panels in other parts of this class.
/// </summary>
public sealed partial class SystemUI : Component
{
    const string DamagedFiles = "有些遊戲檔案損壞了。\n重新安裝遊戲就會好，進度不會不見。";

    [Authored] public Canvas m_canvas = null!;
    [Authored] public List<Sprite> m_ButtonSprites = [];
    [Authored] public SystemUIDialog dialogUI = null!;
    [Authored] public SystemUIDialog_Mini dialogUI_mini = null!;
    [Authored] public InputFieldUI inputFieldUI = null!;
    [Authored] public SystemRemindUI systemRemindUI = null!, noticeUI = null!;
    [Authored] public SceneObject m_background = null!;

    bool hasInit;

    /// <summary>The camera that renders this canvas.</summary>
    [Authored] public Camera UICamera { get; private set; } = null!;

    public static SystemUI? GetInstance() => Only<SystemUI>.Instance;

    /// <summary>Initializes the panels, once. The dialogs can be used before that.</summary>
    public void Initialize()
    {
        if (hasInit) return;
        foreach (var panel in Object.GetAllBelow<ISystemPanel>(withInactive: true)) panel.Initialize();
        hasInit = true;
    }

    /// <summary>Returns a sprite that several buttons share; null if there is none with this name.</summary>
    public Sprite? GetSprite(string i_name) => m_ButtonSprites.Find(sprite => sprite.Name == i_name);

    public void OpenDialog1Button(string title, string content, Action? i_onConfirm = null)
        => OpenDialog1Button(title, content, PublicButton.Next("", i_onConfirm));

    public void OpenDialog1Button(string i_title, string i_content, PublicButton.ButtonEntry? i_entry)
        => dialogUI.Open(i_title, i_content, OrConfirm(i_entry));

    public void OpenDialog2Button(string i_title, string i_content, Action? i_onConfirm = null, Action? i_onCancel = null)
        => OpenDialog2Button(i_title, i_content, PublicButton.Next("", i_onConfirm), PublicButton.Other("", i_onCancel));

    public void OpenDialog2Button(string i_title, string i_content, PublicButton.ButtonEntry? i_entry1, PublicButton.ButtonEntry? i_entry2)
        => dialogUI.Open(i_title, i_content, OrConfirm(i_entry1), WithDefaultCaption(i_entry2 ?? PublicButton.Other(""), SystemText.NO));

    /// <summary>Opens a dialog with up to three buttons. If the second or third entry is null, its button is hidden.</summary>
    public void OpenDialog3Button(string i_title, string i_content,
        PublicButton.ButtonEntry i_entry1, PublicButton.ButtonEntry? i_entry2 = null, PublicButton.ButtonEntry? i_entry3 = null)
        => dialogUI.Open(i_title, i_content, i_entry1, i_entry2, i_entry3);

    /// <summary>Asks a question with up to three answers. Returns the index of the answer, or -1 if another dialog has replaced the question.</summary>
    public async Task<int> Ask(string title, string question, params string[] answers)
    {
        var answer = -1;
        PublicButton.ButtonEntry[] buttons = [.. answers.Select((text, index) =>
            index == 0 ? PublicButton.Next(text, () => answer = index) : PublicButton.Other(text, () => answer = index))];
        dialogUI.Open(title, question, buttons[0], buttons.ElementAtOrDefault(1), buttons.ElementAtOrDefault(2));
        await MainThread.Until(() => answer >= 0 || IsDestroyed || dialogUI.Reopen is null);
        return answer;
    }

    public void OpenDialogMini(string i_content, Action? i_onClick = null)
        => OpenDialogMini(i_content, PublicButton.Other("", i_onClick));

    public void OpenDialogMini(string i_content, PublicButton.ButtonEntry? i_entry)
        => dialogUI_mini.Open(i_content, WithDefaultCaption(i_entry ?? PublicButton.Other(""), SystemText.Close));

    /// <summary>Opens a dialog in which the player enters a short text.</summary>
    public void OpenInputFieldUI(InputRequest i_request) => inputFieldUI.Open(i_request);

    /// <summary>Does work that the game needs to continue. After each failure, a dialog lets the player try again or quit.</summary>
    /// <param name="i_showsCause">Adds the first line of the exception message to the dialog.</param>
    public static async Task RunWithRetry(Func<Task> work, string i_fault, bool i_showsCause = false)
    {
        while (true)
        {
            string message;
            try
            {
                await work();
                return;
            }
            catch (Exception exception) when (exception is not OperationCanceledException)
            {
                Log.Error(exception);
                message = i_showsCause ? $"{i_fault}\n{exception.Message.Split('\n')[0]}" : exception is ContentException ? AddAdvice(i_fault) : i_fault;
            }
            await OfferRetry(message, UnsavedChanges.Quit);
        }
    }

    /// <summary>Adds a sentence to the message about a failed load if files of the game are damaged. Another attempt would fail, too.</summary>
    public static string AddAdvice(string i_fault) => Content.IsDamaged ? $"{i_fault}\n{DamagedFiles}" : i_fault;

    /// <summary>
    /// Sends a request whose result must not get lost, and repeats it until it succeeds. If the player is waiting for the result behind a loading screen, a
    /// dialog lets the player send the request again or quit the game.
    /// </summary>
    /// <param name="request">Returns false after a failure.</param>
    /// <param name="i_fault">Text of the dialog. It says what the player loses by quitting.</param>
    public static async Task RunWithRetry(Func<Task<bool>> request, string i_fault)
    {
        while (!await request())
        {
            // Open no dialog while the game closes: another dialog then already asks about unsaved changes.
            if (LoadUI.IsNeeded && !UnsavedChanges.AsksAboutFailures) await OfferRetry(i_fault, Loop.Quit);
            else await MainThread.Delay(1);
        }
    }

    /// <summary>Shows a message of one line that disappears after a short time.</summary>
    public void OpenSystemRemindUI(string msg) => systemRemindUI.Open(msg);

    /// <summary>Opens a web page in the player's browser. If there is no browser, a dialog shows the address.</summary>
    public void OpenWebPage(string address)
    {
        if (!Browser.Open(address)) OpenDialog1Button("提醒", $"瀏覽器打不開。請用其他裝置前往：\n<{address}>");
    }

    /// <summary>Shows a notice about something new in the game, such as an open stage. The notice disappears after a short time.</summary>
    public void OpenNotice(string news) => noticeUI.Open(news);

    public void CloseNotice() => noticeUI.Close();

    public void ShowBlackBackground() => UITools.ShowUIObject(m_background, FadeIn: false);

    public void HideBlackBackground() => UITools.HideUIObject(m_background, FadeOut: true);

    protected override void OnCreated() => Object.KeepAcrossScenes();

    // The texts in this dialog are constants, because loading the system texts may be what has failed.
    static async Task OfferRetry(string message, Action quit)
    {
        if (GetInstance() is not { dialogUI: var dialog }) throw new OperationCanceledException(message);
        dialog.Open("提醒", message, PublicButton.Next("重試"), PublicButton.Other("離開遊戲", quit));
        // Wait until the player has answered. If another dialog has replaced this one, it is never answered: continue when the other dialog is closed.
        await MainThread.Until(() => !dialog.Exists() || dialog.Reopen is null);
        if (!dialog.Exists()) throw new OperationCanceledException("The run has ended.");
    }

    static PublicButton.ButtonEntry OrConfirm(PublicButton.ButtonEntry? entry)
        => WithDefaultCaption(entry ?? PublicButton.Next(""), SystemText.YES);

    static PublicButton.ButtonEntry WithDefaultCaption(PublicButton.ButtonEntry entry, SystemText caption)
    {
        if (entry.text == "") entry.text = Tools.GetSystemText(caption);
        return entry;
    }
}
