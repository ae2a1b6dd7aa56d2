namespace Kelto.Editors;

/// <summary>Dialog in which the author types a new name, or the path of a folder on this computer.</summary>
public sealed class ToolNaming : Inquiry<string>
{
    Predicate<string> fits = IsName;

    [Authored] public Text start = null!;
    [Authored] public InputField field = null!;

    /// <summary>Explains what the author can type. It is visible while the text is not valid.</summary>
    [Authored] public Text help = null!;

    public Task<string?> Ask(string heading, string beginning, string name)
    {
        start.Value = beginning;
        if (help.Value == "") help.Value = "名字只能用文字、數字、_、- 和 +，不能有空格。";
        field.Value = name;
        field.Focus();
        return Wait(heading);
    }

    public Task<string?> AskFolder(string heading, string folder)
    {
        fits = Directory.Exists;
        help.Value = "這台電腦上沒有這個資料夾。請填已經有的資料夾。";
        // A path is long: use the space of the fixed text before the input field, too.
        start.Object.ActiveSelf = false;
        return Ask(heading, "", folder);
    }

    /// <summary>Returns true if the name has only letters, digits, "_", "-" and "+". It becomes part of a path.</summary>
    static bool IsName(string name) => name != "" && name.All(static letter => char.IsLetterOrDigit(letter) || letter is '_' or '-' or '+');

    protected override void OnUpdate()
    {
        base.OnUpdate();
        yes.Interactable = fits(field.Value);
        help.Object.ActiveSelf = !yes.Interactable && field.Value != "";
    }

    protected override void Accept()
    {
        if (fits(field.Value)) Answer(field.Value);
    }
}
