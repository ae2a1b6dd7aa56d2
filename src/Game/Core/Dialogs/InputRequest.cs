namespace Kelto;

/// <summary>What the player is asked to write.</summary>
/// <param name="Limit">How long it may be as she types, see <see cref="SystemTools.CutTextToLength"/>.</param>
/// <param name="Done">Told the text when it has been accepted.</param>
public sealed record InputRequest(string Title, int Limit, Action<string>? Done)
{
    public string Tip { get; init; } = "";

    /// <summary>Stands before the field.</summary>
    public string Label { get; init; } = "";

    /// <summary>What is written there at first.</summary>
    public string Text { get; init; } = "";

    /// <summary>Seen while nothing is written there.</summary>
    public string Hint { get; init; } = "";

    /// <summary>What the button says, where it is not the usual.</summary>
    public string Ok { get; init; } = "";

    /// <inheritdoc cref="Ok"/>
    public string Cancel { get; init; } = "";

    public bool CanCancel { get; init; } = true;

    public Action? Cancelled { get; init; }

    public bool CanBeEmpty { get; init; }

    /// <summary>Others will read it: banned words, emoji and irregular characters are refused.</summary>
    public bool IsPublic { get; init; } = true;
}
