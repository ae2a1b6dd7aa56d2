namespace Engine;

/// <summary>An error in a content file, with a text that tells the author what to do.</summary>
public sealed record Problem(SourceLine SourceLine, string Text)
{
    public override string ToString() => $"{SourceLine}: {Text}";
}
