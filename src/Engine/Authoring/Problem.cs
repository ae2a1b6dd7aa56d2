namespace Engine;

/// <summary>Something in the content that has to be mended, said so that whoever wrote it knows what to do.</summary>
public sealed record Problem(Place Place, string Text)
{
    public override string ToString() => $"{Place}: {Text}";
}
