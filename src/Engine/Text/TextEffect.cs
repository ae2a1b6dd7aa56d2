namespace Engine;

/// <summary>
/// Base class of effects that change the characters of the text on the same object. They run after each change of the text, in the order of the components.
/// </summary>
public abstract class TextEffect : Component
{
    public abstract void Apply(TextMesh mesh);

    /// <summary>Rebuilds the text.</summary>
    public void MarkChanged() => Get<Text>()?.MarkChanged();

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    protected override void OnEnabled() => MarkChanged();

    protected override void OnDisabled() => MarkChanged();
}
