namespace Kelto;

/// <summary>Leads new players through the game.</summary>
[Unbuilt]
public sealed class TutorialControlManager : Component
{
    public static TutorialControlManager? Instance => null;

    public TutorialShowManager ShowManager { get; } = new();

    public TutorialActionControl ActionControl { get; } = new();
}
