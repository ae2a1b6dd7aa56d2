namespace Kelto;

/// <summary>One part of a price.</summary>
public class PriceData
{
    public SpoilType spoilType;
    public int contentId, price;
}
