namespace Engine;

/// <summary>A scene object that is being created from a content file.</summary>
sealed record Draft(Element Element, SceneObject Object, Draft? Parent)
{
    public List<Owner> Components { get; } = [];

    /// <summary>Settings objects that belong to the components of this object.</summary>
    public List<Owner> Records { get; } = [];
}
