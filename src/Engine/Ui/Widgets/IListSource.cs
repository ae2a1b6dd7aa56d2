namespace Engine;

/// <summary>Provides the items of a <see cref="RecycledList"/>.</summary>
public interface IListSource
{
    int GetItemCount();

    /// <summary>Shows an item in a cell. A reused cell still shows another item, so set everything that differs between items.</summary>
    void SetCell(SceneObject cell, int index);
}
