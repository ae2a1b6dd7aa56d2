namespace Kelto.Networking;

/// <summary>A news entry on the main screen.</summary>
public class Announcement : ModelBase
{
    public int Type, Order;
    public string Title = "", BannerName = "";
    public int BannerType, RedirectType, RedirectTarget;
    public string Content = "";
    public bool IsPopout;
    public DateTime StartDate, EndDate;
}
