namespace Engine;

/// <summary>A figure, a thing or a whole place that was made outside the program: a template with meshes, materials and joints.</summary>
public sealed class Model : EngineObject
{
    internal Model(string name, SceneObject template)
    {
        Name = name;
        Template = template;
    }

    /// <summary>Copy it to place one in a scene.</summary>
    public SceneObject Template { get; }
}
