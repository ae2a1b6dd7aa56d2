namespace Kelto.MainScene;

/// <summary>A page of the book. What it shows is read whenever it opens.</summary>
public abstract class IllustrationPage : Component
{
    [Authored] public CollectionRate rate = null!;

    public abstract void OpenUI();
}
