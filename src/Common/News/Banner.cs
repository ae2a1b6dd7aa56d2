namespace Kelto.Networking;

/// <summary>An image on the main screen that opens a screen of the game.</summary>
public class Banner : ModelBase
{
    public int BannerID, Order;
    public string BannerName = "";
    public int BannerType, RedirectType, RedirectTarget, PopType, PopTatget;
    public DateTime StartDate, EndDate;
}
