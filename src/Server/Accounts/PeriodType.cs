namespace Server;

/// <summary>The periods after which limits and campaigns begin again. A season is the time for which one pass is valid.</summary>
public enum PeriodType
{
    Day, Week, Month, Season,
}
