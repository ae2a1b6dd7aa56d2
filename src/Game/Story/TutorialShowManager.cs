namespace Kelto;

[Unbuilt]
public sealed class TutorialShowManager : Component
{
    public void HideAll(Action? done) => done?.Invoke();
}
