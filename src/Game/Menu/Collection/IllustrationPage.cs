namespace Kelto.MainScene;

/// <summary>A page of the book. What it shows is read whenever it opens.</summary>
public abstract class IllustrationPage : Component
{
    /// <summary>Told when the player has seen something new.</summary>
    public Action? Seen;

    protected IllustrationMode Mode { get; private set; }

    /// <summary>Says how much of what the page shows was met.</summary>
    protected CollectionRate rate { get; private set; } = null!;

    public virtual void Initialize(IllustrationMode mode, CollectionRate setRate) => (Mode, rate) = (mode, setRate);

    public abstract void OpenUI();

    protected void See(IEnumerable<int> ids)
    {
        BookNews.See(Mode, ids);
        Seen?.Invoke();
    }
}
