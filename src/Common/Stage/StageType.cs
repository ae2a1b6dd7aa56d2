namespace Kelto;

/// <summary>When a stage is open; a stage of type <c>Story</c> plays a plot and has no battle.</summary>
public enum StageType
{
    Unopened, General, Daily, LimitedTime, Story,
}
