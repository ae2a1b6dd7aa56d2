namespace Kelto;

/// <summary>Describes an input dialog: its texts and the rules for the input.</summary>
/// <param name="Limit">Maximum length of the input, see <see cref="SystemTools.CutTextToLength"/>.</param>
/// <param name="Done">Runs with the text after it was accepted.</param>
public sealed record InputRequest(string Title, int Limit, Action<string>? Done)
{
    public string Tip { get; init; } = "";

    /// <summary>Text in front of the input field; empty for none.</summary>
    public string Label { get; init; } = "";

    /// <summary>Initial text of the input field.</summary>
    public string Text { get; init; } = "";

    /// <summary>Placeholder that is visible while the input field is empty.</summary>
    public string Hint { get; init; } = "";

    /// <summary>Caption of the OK button. If it is empty, the button has its default caption.</summary>
    public string Ok { get; init; } = "";

    /// <summary>Caption of the cancel button. If it is empty, the button has its default caption.</summary>
    public string Cancel { get; init; } = "";

    public bool CanCancel { get; init; } = true;

    public Action? Cancelled { get; init; }

    public bool CanBeEmpty { get; init; }

    /// <summary>True if other players can read the text. Banned words, emoji and irregular characters are then rejected.</summary>
    public bool IsPublic { get; init; } = true;
}
