namespace Kelto;

/// <summary>Marks where further cards can lie in the last row.</summary>
public sealed class FreePlaces : Component
{
    readonly List<SceneObject> places = [];

    /// <summary>What is copied for each.</summary>
    [Authored] public SceneObject place = null!;

    /// <param name="cards">How many lie there.</param>
    public void Follow(int cards, float cardSize)
    {
        Layouts.Update();
        var columns = Object.Get<GridLayout>()!.ColumnsNow;
        var free = (columns - cards % columns) % columns;
        while (places.Count < free) places.Add(place.Copy(Object));
        foreach (var (index, copy) in places.Index())
        {
            copy.ActiveSelf = index < free;
            copy.Transform.LocalScale = new Vector3(cardSize);
        }
    }
}
