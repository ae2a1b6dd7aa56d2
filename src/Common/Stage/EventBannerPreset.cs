namespace Kelto;

/// <summary>Banners of the main screen that lead to the map of an event.</summary>
[LoadedAt(LoadTime.Login)]
public class EventBannerPreset : Preset<EventBannerPreset>
{
    public int MapID;
    public string MapType = "", BannerImage = "", EventStartTime = "", EventEndTime = "";

    public DateTime GetStartTime() => TimeWindow.Parse(EventStartTime);

    public DateTime GetEndTime() => TimeWindow.Parse(EventEndTime);

    public bool IsOpen() => TimeWindow.IsOpen(EventStartTime, EventEndTime);
}
