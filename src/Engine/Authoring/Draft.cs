namespace Engine;

/// <summary>A scene object that is being created from a content file.</summary>
sealed record Draft(Element Element, SceneObject Object, Draft? Parent)
{
    public List<Owner> Components { get; } = [];

    /// <summary>
    /// Settings objects that belong to the components, such as each <see cref="PuppetLook"/> of a <see cref="PuppetPart"/>. In the content file, each has its
    /// own XML element.
    /// </summary>
    public List<Owner> Records { get; } = [];
}
