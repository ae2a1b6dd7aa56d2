namespace Kelto;

/// <summary>Whether what the player learns is kept.</summary>
public enum TutorialInitType
{
    Default,

    /// <summary>A developer plays the first steps once more, or skips them.</summary>
    StartFrom,
}
