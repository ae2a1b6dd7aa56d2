namespace Kelto;

/// <summary>Marks where further cards can lie, in the last row and as far down as the sheet is seen.</summary>
public sealed class FreePlaces : Component
{
    readonly List<SceneObject> places = [];

    /// <summary>What is copied for each.</summary>
    [Authored] public SceneObject place = null!;

    /// <param name="cards">How many lie there. Without any, the list has something to say instead.</param>
    public void Follow(int cards, float cardSize)
    {
        Layouts.Update();
        var grid = Object.Get<GridLayout>()!;
        var seen = ((RectTransform)Transform.Parent!).Height - grid.Padding.W + grid.Spacing.Y;
        var rows = Math.Max((int)(seen / (grid.CellSize.Y + grid.Spacing.Y)), (cards + grid.ColumnsNow - 1) / grid.ColumnsNow);
        var free = cards == 0 ? 0 : rows * grid.ColumnsNow - cards;
        while (places.Count < free) places.Add(place.Copy(Object));
        foreach (var (index, copy) in places.Index())
        {
            copy.ActiveSelf = index < free;
            copy.Transform.LocalScale = new Vector3(cardSize);
        }
    }
}
