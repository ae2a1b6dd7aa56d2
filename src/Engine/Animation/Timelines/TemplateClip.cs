namespace Engine;

/// <summary>A clip whose only settings are the authored values of its behaviour.</summary>
public abstract class TemplateClip<T> : TimelineClip where T : TimelineBehaviour, new()
{
    [Authored] public T template = new();

    protected internal override TimelineBehaviour Make(SceneObject owner) => Copy(template);
}
