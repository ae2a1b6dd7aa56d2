namespace Engine;

/// <summary>What a <see cref="RecycledList"/> shows.</summary>
public interface IListSource
{
    int GetItemCount();

    /// <summary>Makes a cell show an item. The cell may have shown another before.</summary>
    void SetCell(SceneObject cell, int index);
}
