namespace Kelto;

/// <summary>What is open: what the player has earned, everything, or nothing.</summary>
public enum TutorialAccessInitType
{
    Default, FullAccess, NoAccess,
}
