namespace Kelto;

/// <summary>Which first visits are explained: those that were not yet, all, or none.</summary>
public enum TutorialFirstTimeShowInitType
{
    Default, All, None,
}
