namespace Engine;

public enum SceneStatus
{
    Loading,

    /// <summary>All objects and assets are loaded, but the components have not started.</summary>
    Loaded,

    Active,
    Failed,
    Unloaded,
}
