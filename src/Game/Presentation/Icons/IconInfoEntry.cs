namespace Kelto;

/// <summary>Type and ID of a reward, to load its <see cref="IconInfo"/>.</summary>
public readonly record struct IconInfoEntry(SpoilType type, int contentId);
