namespace Kelto.Editors;

/// <summary>What a story is known by.</summary>
public sealed record StoryName(int Number, string Title);
