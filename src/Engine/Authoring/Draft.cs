namespace Engine;

/// <summary>An object in the making.</summary>
sealed record Draft(Element Element, SceneObject Object, Draft? Parent)
{
    public List<Owner> Components { get; } = [];

    /// <summary>Those that belong to the components.</summary>
    public List<Owner> Records { get; } = [];
}
