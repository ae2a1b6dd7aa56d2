namespace Kelto;

[Unbuilt]
public sealed class TutorialShowManager : Component
{
    /// <summary>A tip points at something.</summary>
    public bool IsTipShowUIOn => false;

    public void HideAll(Action? done) => done?.Invoke();

    /// <summary>Shows the tip that was hidden.</summary>
    public void RestoreTipShowUI()
    {
    }
}
