namespace Kelto.MainScene;

/// <summary>Base class for the pages of the collection. A page loads its entries each time it opens.</summary>
public abstract class IllustrationPage : Component
{
    /// <summary>Called when the player has seen new entries, so that the screen updates its badges.</summary>
    public Action? Seen;

    protected IllustrationMode Mode { get; private set; }

    /// <summary>Shows how many entries of the page the player has collected.</summary>
    protected CollectionRate rate { get; private set; } = null!;

    public virtual void Initialize(IllustrationMode mode, CollectionRate setRate) => (Mode, rate) = (mode, setRate);

    public abstract void OpenUI();

    protected void See(IEnumerable<int> ids)
    {
        BookNews.See(Mode, ids);
        Seen?.Invoke();
    }
}
