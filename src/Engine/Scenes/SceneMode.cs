namespace Engine;

public enum SceneMode
{
    /// <summary>In the place of all loaded scenes.</summary>
    Replace,

    /// <summary>Beside them.</summary>
    Add,
}
