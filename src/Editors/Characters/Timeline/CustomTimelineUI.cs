namespace RTE;

/// <summary>Stands where a timeline is shown.</summary>
public sealed class CustomTimelineUI : Component;
