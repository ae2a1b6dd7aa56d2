namespace Kelto;

/// <summary>A currency or item whose quantity is shown above a shop tab.</summary>
public class ShopResourceData
{
    public SpoilType spoilType;
    public int contentId;
}
