namespace Engine;

/// <summary>Provides the items of a <see cref="RecycledList"/>.</summary>
public interface IListSource
{
    int GetItemCount();

    /// <summary>Shows an item in a cell. The cell may still show another item.</summary>
    void SetCell(SceneObject cell, int index);
}
