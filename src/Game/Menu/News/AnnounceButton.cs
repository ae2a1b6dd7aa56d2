/*
 * Fills one row in the list of news and passes the row itself to the callback when the player taps
 * it. Show may run again on the same row, as it replaces the data, the picture and the tap handler
 * together.
 */
using Kelto.Networking;

namespace Kelto;

/// <summary>An entry in the list of news.</summary>
public sealed class AnnounceButton : Component
{
    [Authored] public Button button = null!;
    [Authored] public Text title = null!;
    [Authored] public Image picture = null!;
    [Authored] public SceneObject backgroupOn = null!;

    readonly LatestLoad newest = new();

    public Announcement AnnouncementData { get; private set; } = null!;

    public void Show(Announcement announcement, Action<AnnounceButton> select)
    {
        AnnouncementData = announcement;
        title.Value = announcement.Title;
        // Emptied first, so that a row that is filled again does not show its former picture while
        // the new one loads.
        picture.Sprite = null;
        newest.Run(AddressableTools.LoadAssetSpriteAsync(announcement.BannerName), sprite => picture.Sprite = sprite).Forget();
        button.Clicked = () => select(this);
    }

    /// <summary>Highlights the entry while its text is displayed.</summary>
    public void SetBg(bool isOn) => backgroupOn.ActiveSelf = isOn;
}
