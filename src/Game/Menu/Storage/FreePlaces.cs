namespace Kelto;

/// <summary>Marks where further cards can lie in the last row.</summary>
public sealed class FreePlaces : Component
{
    readonly List<SceneObject> places = [];
    int cards, columns;
    float cardSize;

    /// <summary>What is copied for each.</summary>
    [Authored] public SceneObject place = null!;

    /// <param name="count">How many lie there.</param>
    /// <param name="size">How large they are drawn.</param>
    public void Follow(int count, float size)
    {
        Layouts.Update();
        (cards, cardSize) = (count, size);
        Mark();
    }

    protected override void OnLateUpdate()
    {
        // In a window of another width, rows are longer or shorter.
        if (Object.Get<GridLayout>()!.CurrentColumns != columns) Mark();
    }

    void Mark()
    {
        columns = Object.Get<GridLayout>()!.CurrentColumns;
        var free = (columns - cards % columns) % columns;
        while (places.Count < free) places.Add(place.Copy(Object));
        foreach (var (index, copy) in places.Index())
        {
            copy.ActiveSelf = index < free;
            copy.Transform.LocalScale = new Vector3(cardSize);
        }
    }
}
