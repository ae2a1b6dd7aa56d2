namespace Kelto;

/// <summary>Something that the bar above a shop counts.</summary>
public class ShopResourceData
{
    public SpoilType spoilType;
    public int contentId;
}
