namespace Engine;

public enum SceneMode
{
    /// <summary>Unloads all other scenes.</summary>
    Replace,

    /// <summary>Keeps the other scenes.</summary>
    Add,
}
