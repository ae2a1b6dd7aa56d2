namespace Kelto;

/// <summary>A picture of a lesson. The texts stand in where it is missing.</summary>
public sealed record TutorialSlideInfo(Sprite? specialImage, string title, string content);
