namespace Kelto;

/// <summary>Fills the rest of the last row of cards with empty frames.</summary>
public sealed class EmptyCardFrames : Component
{
    readonly List<SceneObject> frames = [];
    int cards, columns;
    float cardSize;

    /// <summary>Template of an empty frame.</summary>
    [Authored] public SceneObject frame = null!;

    /// <param name="count">Number of visible cards.</param>
    /// <param name="size">Scale of the cards; 1 is the original size.</param>
    public void SetCards(int count, float size)
    {
        Layouts.Update();
        (cards, cardSize) = (count, size);
        UpdateFrames();
    }

    protected override void OnLateUpdate()
    {
        // The number of cards in a row changes with the width of the window.
        if (Object.Get<GridLayout>()!.CurrentColumns != columns) UpdateFrames();
    }

    void UpdateFrames()
    {
        columns = Object.Get<GridLayout>()!.CurrentColumns;
        var free = (columns - cards % columns) % columns;
        while (frames.Count < free) frames.Add(frame.Copy(Object));
        foreach (var (index, copy) in frames.Index())
        {
            copy.ActiveSelf = index < free;
            copy.Transform.LocalScale = new Vector3(cardSize);
        }
    }
}
