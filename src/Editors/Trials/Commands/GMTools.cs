/*
 * Builds the testers' panel and carries a typed line to GMCommand and its answer back to the log.
 * OnStarted creates the rows, the command set and the handlers, then selects the first group.
 * SelectGroup empties the command row and lets GMCommand offer its whole list again, from which
 * AddCommand keeps the selected group. A command button only fills the input field; the enter
 * button or the Enter key runs the line.
 */
using RTE;

namespace Kelto.Editors;

/// <summary>
/// The panel for testers: five groups of commands, a number pad for their arguments, and the result of the last command.
/// It is removed in a released game, which does not contain the source files.
/// </summary>
public sealed class GMTools : Component
{
    /// <summary>
    /// Separates keyword and argument. Command reads only the first two pieces, so "SetEnemyHp@5@6"
    /// passes on "5".
    /// </summary>
    const char SPLIT_STRING = '@';

    /// <summary>
    /// The position in this array is the group number used by the command entries, so changing the
    /// order moves commands to other tabs.
    /// </summary>
    static readonly string[] functionGroup = ["帳號測試", "戰鬥測試", "其他測試", "程式測試", "新手教學"];
    static readonly string[] numberGroup = ["1", "2", "3", "4", "5", "6", "7", "8", "9", "@", "0", ","];

    /// <summary>
    /// -1 matches no group, so AddCommand adds nothing until a group is selected.
    /// </summary>
    int selectGroupNumbr = -1;
    bool gmUIActive;
    GMCommand gMCommand = null!;
    Rows<Button> functions = null!;

    /// <summary>Templates that are copied for each group, command and key of the number pad.</summary>
    [Authored] public Toggle groupButton = null!;
    [Authored] public Button resButton = null!;
    [Authored] public Button numberButton = null!;

    [Authored("GMShowMenuButton")] public Button showButton = null!;
    [Authored("GMGroup")] public RectTransform gmGroup = null!;
    [Authored("GMGroup/TopView/FunctionView/NullFunctionMsgText")] public SceneObject nullFunctionGameObject = null!;
    [Authored("GMGroup/CommandGroup/InputField")] public InputField inputText = null!;
    [Authored("GMGroup/CommandGroup/LogBG/Text")] public Text logText = null!;
    [Authored("GMGroup/CommandGroup/ActiveToggle")] public Toggle activeTogele = null!;
    [Authored("GMGroup/CommandGroup/EnterBtn")] public Button enter = null!;
    [Authored("GMGroup/CommandGroup/ClearCommandBtn")] public Button clear = null!;

    /// <summary>Adds a button for a command. Does nothing if another group of commands is selected.</summary>
    public void AddCommand(int groupID, string command, string commandName, string msg)
    {
        if (groupID != selectGroupNumbr) return;
        var button = functions.Add();
        SetButtonName(button, commandName);
        Mark(button, isChosen: false);
        button.Clicked = () =>
        {
            // Goes through the whole row, so choosing one button also unmarks the one chosen
            // before.
            for (var i = 0; i < functions.Count; i++) Mark(functions[i], functions[i] == button);
            // The separator is added right away, so digits from the number pad become the
            // argument. If none follow, the split yields an empty second piece, which commands
            // treat as no argument.
            CommandToInputField(command + SPLIT_STRING, msg);
        };
    }

    public void EnableGMTools(bool active)
    {
        gmUIActive = gmGroup.Object.ActiveSelf = active;
        // The button rides on the panel's edge: with a panel 400 high it sits at Y 400 when open
        // and at 0 when closed. The icon is flipped to match.
        showButton.Rect.AnchoredPosition = showButton.Rect.AnchoredPosition with { Y = active ? gmGroup.Height : 0 };
        showButton.Object.Child("Icon")!.Transform.LocalScale = new Vector3(1, active ? 1 : -1, 1);
        if (active) ClearCommandEvent();
    }

    protected override void OnCreated()
    {
        if (!RunTimeEditor.IsReleased) return;
        // The loop below takes the first child until none is left. It relies on DestroyNow
        // removing the child at once; with a delayed removal it would meet the same child forever.
        Enabled = false;
        while (Transform.Children is [var part, ..]) part.Object.DestroyNow();
    }

    protected override void OnStarted()
    {
        functions = new Rows<Button>(resButton);
        gMCommand = new GMCommand(this);
        var (groups, numbers) = (new Rows<Toggle>(groupButton), new Rows<Button>(numberButton));
        foreach (var (index, name) in functionGroup.Index())
        {
            var group = groups.Add();
            SetButtonName(group, name);
            group.Changed = isOn =>
            {
                // Choosing a group also turns the previous toggle off, and that change must not
                // select anything.
                if (isOn) SelectGroup(index);
            };
        }
        foreach (var number in numberGroup)
        {
            var key = numbers.Add();
            SetButtonName(key, number);
            key.Clicked = () => InputNumber(number);
        }
        showButton.Clicked = () => EnableGMTools(!gmUIActive);
        enter.Clicked = EnterCommandEvent;
        clear.Clicked = ClearCommandEvent;
        inputText.Ended = _ =>
        {
            // Editing can also end without Enter, for example when the field loses focus, and then
            // the line must not run.
            if (Input.EditingKeys.Contains(Key.Enter) || Input.EditingKeys.Contains(Key.KeypadEnter)) EnterCommandEvent();
        };
        // Comes after the rows, the command set and the handlers exist, because selecting a group
        // uses functions and gMCommand.
        groups[0].IsOn = true;
        EnableGMTools(false);
    }

    void SelectGroup(int index)
    {
        selectGroupNumbr = index;
        // The old buttons must go before the commands are offered again, or both groups would be
        // shown. The count below then tells whether the new group is empty.
        functions.Clear();
        gMCommand.AddGMButton();
        nullFunctionGameObject.ActiveSelf = functions.Count == 0;
    }

    void CommandToInputField(string commandString, string msg)
    {
        inputText.Value = commandString;
        logText.Value = msg;
    }

    void InputNumber(string commandString) => inputText.Value += commandString;

    void EnterCommandEvent()
    {
        // The line is kept before the field is emptied. "GameSpeed@2" is split into "GameSpeed"
        // and "2". With the toggle on, the panel closes first, even for an empty line.
        var line = inputText.Value;
        if (activeTogele.IsOn) EnableGMTools(false);
        if (line == "") return;
        inputText.Value = "";
        logText.Value = gMCommand.Command(line.Split(SPLIT_STRING));
        // The panel is closed, so show the result as a message in the game.
        if (!gmUIActive) SystemUI.GetInstance()?.OpenSystemRemindUI(logText.Value);
    }

    void ClearCommandEvent() => inputText.Value = logText.Value = "";

    static void Mark(Button command, bool isChosen) => command.Object.Child("On")!.ActiveSelf = isChosen;

    static void SetButtonName(Component button, string name)
    {
        button.Object.Name = name;
        // Inactive texts are included, so a label that is hidden at the moment also gets the name.
        foreach (var text in button.Object.GetAllBelow<Text>(withInactive: true)) text.Value = name;
    }
}
