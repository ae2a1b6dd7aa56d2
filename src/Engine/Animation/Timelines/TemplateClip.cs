namespace Engine;

/// <summary>A timeline clip whose settings are all in its behaviour, so that it needs no members of its own.</summary>
public abstract class TemplateClip<T> : TimelineClip where T : TimelineBehaviour, new()
{
    [Authored] public T template = new();

    protected internal override TimelineBehaviour Make(SceneObject owner) => Copy(template);
}
