namespace Kelto;

/// <summary>Whether the tutorial saves the player's progress. <c>Default</c> saves it.</summary>
public enum TutorialInitType
{
    Default,

    /// <summary>A developer replays or skips the tutorial. Nothing is saved.</summary>
    StartFrom,
}
