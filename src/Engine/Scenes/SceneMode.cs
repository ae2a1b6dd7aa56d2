namespace Engine;

public enum SceneMode
{
    /// <summary>The new scene replaces all other scenes.</summary>
    Replace,

    /// <summary>The new scene is added, and the other scenes stay loaded.</summary>
    Add,
}
