namespace Kelto;

/// <summary>Content of a tutorial slide. The title and text are for a slide without an image.</summary>
public sealed record TutorialSlideInfo(Sprite? specialImage, string title, string content);
