namespace Server;

/// <summary>The periods after which limits and campaigns begin again. A season is what one pass lasts.</summary>
public enum PeriodType
{
    Day, Week, Month, Season,
}
