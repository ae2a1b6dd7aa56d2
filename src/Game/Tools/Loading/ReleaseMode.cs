namespace Kelto;

/// <summary>Defines how long a loaded asset stays in memory.</summary>
public enum ReleaseMode
{
    /// <summary>Until the next scene change.</summary>
    Default,

    /// <summary>Until the game ends.</summary>
    DontRelease,

    /// <summary>Until the end of the current story.</summary>
    TalkPlot,
}
