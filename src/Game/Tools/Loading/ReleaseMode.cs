namespace Kelto;

/// <summary>Defines how long a loaded asset stays in memory.</summary>
public enum ReleaseMode
{
    /// <summary>The asset stays until the next scene change.</summary>
    Default,

    /// <summary>The asset stays until the game ends.</summary>
    DontRelease,

    /// <summary>The asset stays until the end of the current story.</summary>
    TalkPlot,
}
