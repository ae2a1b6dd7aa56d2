namespace Kelto;

/// <summary>How long a loaded asset stays.</summary>
public enum ReleaseMode
{
    /// <summary>Until the scene changes.</summary>
    Default,

    /// <summary>For the whole run.</summary>
    DontRelease,

    /// <summary>Until the story that plays has ended.</summary>
    TalkPlot,
}
