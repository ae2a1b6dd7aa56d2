namespace Kelto;

/// <summary>When a stage is open. A stage of the type <c>Story</c> plays a story and has no battle.</summary>
public enum StageType
{
    Unopened, General, Daily, LimitedTime, Story,
}
