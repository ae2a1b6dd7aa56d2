namespace Engine;

/// <summary>Changes the characters of the text on the same object whenever they are put together anew. Effects act in the order of the components.</summary>
public abstract class TextEffect : Component
{
    public abstract void Apply(TextMesh mesh);

    /// <summary>Has the text put together anew.</summary>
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
