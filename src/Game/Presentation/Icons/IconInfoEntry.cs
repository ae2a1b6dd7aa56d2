namespace Kelto;

/// <summary>A reward of which an icon is wanted.</summary>
public readonly record struct IconInfoEntry(SpoilType type, int contentId);
