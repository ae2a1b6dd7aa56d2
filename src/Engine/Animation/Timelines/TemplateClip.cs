namespace Engine;

/// <summary>A clip that only says with which values its behaviour acts.</summary>
public abstract class TemplateClip<T> : TimelineClip where T : TimelineBehaviour, new()
{
    [Authored] public T template = new();

    protected internal override TimelineBehaviour Make(SceneObject owner) => Copy(template);
}
