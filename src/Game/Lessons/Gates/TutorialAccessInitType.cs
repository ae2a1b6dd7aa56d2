namespace Kelto;

/// <summary>Which functions are unlocked: those that the player has earned (the default), all, or none.</summary>
public enum TutorialAccessInitType
{
    Default, FullAccess, NoAccess,
}
