namespace Engine;

public enum SceneStatus
{
    Loading,

    /// <summary>Complete, but not alive yet.</summary>
    Loaded,

    Active,
    Failed,
    Unloaded,
}
