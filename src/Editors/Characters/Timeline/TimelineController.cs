namespace RTE;

/// <summary>The one place from which a timeline is reached.</summary>
public sealed class TimelineController : Singleton<TimelineController>;
