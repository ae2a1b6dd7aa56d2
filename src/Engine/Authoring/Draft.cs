namespace Engine;

/// <summary>An object while it is created from a content file.</summary>
sealed record Draft(Element Element, SceneObject Object, Draft? Parent)
{
    public List<Owner> Components { get; } = [];

    /// <summary>Settings objects of its components.</summary>
    public List<Owner> Records { get; } = [];
}
