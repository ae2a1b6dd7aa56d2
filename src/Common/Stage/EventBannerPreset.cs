namespace Kelto;

/// <summary>Table of banners on the main screen that open the map of an event.</summary>
[LoadedAt(LoadTime.Login)]
public class EventBannerPreset : Preset<EventBannerPreset>
{
    public int MapID;
    public string MapType = "", BannerImage = "", EventStartTime = "", EventEndTime = "";

    public DateTime GetStartTime() => TimeWindow.Parse(EventStartTime);

    public DateTime GetEndTime() => TimeWindow.Parse(EventEndTime);

    public bool IsOpen() => TimeWindow.IsOpen(EventStartTime, EventEndTime);
}
