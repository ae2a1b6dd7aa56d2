/*
 * Creates the access, show and action controls together with itself and keeps the same three
 * objects for its lifetime.
 */
namespace Kelto;

/// <summary>Leads new players through the game.</summary>
[Unbuilt]
public sealed class TutorialControlManager : Component
{
    public static TutorialControlManager? Instance => null;

    public TutorialAccessControl AccessControl { get; } = new();

    public TutorialShowManager ShowManager { get; } = new();

    public TutorialActionControl ActionControl { get; } = new();
}
