namespace Kelto.Networking;

/// <summary>News for the main screen. The server sends them at login. If it sends no list, the earlier news stay.</summary>
public sealed class AnnouncementNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Address where the player can register as a member; empty if that is not possible.</summary>
    public string ZaboGameUserRegUrl = "";

    public Dictionary<long, Announcement> AnnouncementDict { get; } = [];

    public Dictionary<long, Banner> BannerDict { get; } = [];

    public void GetAnnouncement(List<Announcement>? announcements)
    {
        if (announcements is not null) AnnouncementDict.ReplaceAll(announcements, announcement => announcement.ID);
    }

    public void GetBanner(List<Banner>? banners)
    {
        if (banners is not null) BannerDict.ReplaceAll(banners, banner => banner.ID);
    }
}
