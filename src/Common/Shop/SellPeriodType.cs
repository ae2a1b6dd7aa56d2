namespace Kelto;

/// <summary>How often the purchase limit of an article starts anew.</summary>
public enum SellPeriodType
{
    None, Daily, Weekly, Monthly,
}
