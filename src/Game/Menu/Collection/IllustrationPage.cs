namespace Kelto.MainScene;

/// <summary>A page of the book. What it shows is read whenever it opens.</summary>
public abstract class IllustrationPage : Component
{
    protected CollectionRate rate { get; private set; } = null!;

    /// <param name="setRate">Where the pages say how much of what they show was met.</param>
    public virtual void Initialize(CollectionRate setRate) => rate = setRate;

    public abstract void OpenUI();
}
