namespace Engine;

/// <summary>A scene object that is being created from a content file.</summary>
sealed record Draft(Element Element, SceneObject Object, Draft? Parent)
{
    public List<Owner> Components { get; } = [];

    /// <summary>Objects that contain settings of this object's components.</summary>
    public List<Owner> Records { get; } = [];
}
