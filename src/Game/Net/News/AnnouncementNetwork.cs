namespace Kelto.Networking;

/// <summary>The news of the main screen. They come with the login; no list at all means the same as before.</summary>
public sealed class AnnouncementNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Where the player can sign up for the membership; empty where she cannot.</summary>
    public string ZaboGameUserRegUrl = "";

    public Dictionary<long, Announcement> AnnouncementDict { get; } = [];

    public Dictionary<long, Banner> BannerDict { get; } = [];

    public void GetAnnouncement(List<Announcement>? announcements)
    {
        if (announcements is not null) AnnouncementDict.Refill(announcements, announcement => announcement.ID);
    }

    public void GetBanner(List<Banner>? banners)
    {
        if (banners is not null) BannerDict.Refill(banners, banner => banner.ID);
    }
}
