namespace Kelto.Networking;

/// <summary>A picture on the main screen that leads somewhere.</summary>
public class Banner : ModelBase
{
    public int BannerID, Order;
    public string BannerName = "";
    public int BannerType, RedirectType, RedirectTarget, PopType, PopTatget;
    public DateTime StartDate, EndDate;
}
