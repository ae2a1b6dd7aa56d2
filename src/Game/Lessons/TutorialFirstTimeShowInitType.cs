namespace Kelto;

/// <summary>Which screens show their introduction: those that the player has not seen yet (the default), all, or none.</summary>
public enum TutorialFirstTimeShowInitType
{
    Default, All, None,
}
