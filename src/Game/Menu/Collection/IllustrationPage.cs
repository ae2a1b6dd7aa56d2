namespace Kelto.MainScene;

/// <summary>Base class for the pages of the collection. A page loads its entries each time it opens.</summary>
public abstract class IllustrationPage : Component
{
    /// <summary>Called after new entries were marked as seen, so that the screen updates its badges.</summary>
    public Action? NewEntriesSeen;

    protected IllustrationMode Mode { get; private set; }

    /// <summary>Shows how many entries of the page the player has collected.</summary>
    protected CollectionProgress progress { get; private set; } = null!;

    public virtual void Initialize(IllustrationMode mode, CollectionProgress setProgress) => (Mode, progress) = (mode, setProgress);

    public abstract void OpenUI();

    protected void MarkAsSeen(IEnumerable<int> ids)
    {
        NewCollectionEntries.MarkAsSeen(Mode, ids);
        NewEntriesSeen?.Invoke();
    }
}
