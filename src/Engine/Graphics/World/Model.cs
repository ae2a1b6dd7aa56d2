namespace Engine;

/// <summary>Puts a copy of a model below its object, so that scenes and templates can name models.</summary>
public sealed class Model : Component
{
    [Authored] public SceneObject? Of { get; set; }

    protected override void OnCreated() => Of.OrNull()?.Copy(Object);
}
