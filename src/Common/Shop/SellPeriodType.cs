namespace Kelto;

/// <summary>After which time the purchase limit of a shop item is reset.</summary>
public enum SellPeriodType
{
    None, Daily, Weekly, Monthly,
}
