namespace Kelto;

/// <summary>One part of a price: the quantity of a currency or item that the player pays.</summary>
public class PriceData
{
    public SpoilType spoilType;
    public int contentId, price;
}
