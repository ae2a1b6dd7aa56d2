namespace Kelto.Editors;

/// <summary>Asks for the name of something new, or for a folder of this machine.</summary>
public sealed class ToolNaming : Inquiry<string>
{
    Predicate<string> fits = IsName;

    [Authored] public Text start = null!;
    [Authored] public InputField field = null!;

    public Task<string?> Ask(string heading, string beginning, string name)
    {
        start.Value = beginning;
        field.Value = name;
        field.Focus();
        return Wait(heading);
    }

    public Task<string?> AskFolder(string heading, string folder)
    {
        fits = Directory.Exists;
        // Paths are long.
        start.Object.ActiveSelf = false;
        return Ask(heading, "", folder);
    }

    /// <summary>It becomes part of a path, so nothing but letters, digits and simple signs.</summary>
    static bool IsName(string name) => name != "" && name.All(static letter => char.IsLetterOrDigit(letter) || letter is '_' or '-' or '+');

    protected override void OnUpdate()
    {
        base.OnUpdate();
        yes.Interactable = fits(field.Value);
    }

    protected override void Accept()
    {
        if (fits(field.Value)) Answer(field.Value);
    }
}
