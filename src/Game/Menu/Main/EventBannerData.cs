namespace Kelto.MainScene;

/// <summary>A banner that leads to the map of an event.</summary>
public sealed class EventBannerData(EventBannerPreset preset)
{
    public int ID = preset.ID, MapID = preset.MapID;
    public string MapType = preset.MapType, BannerImage = preset.BannerImage;
    public string startTime = preset.EventStartTime, endTime = preset.EventEndTime;

    /// <summary>As it was when last looked at.</summary>
    public bool IsOpen = preset.IsOpen();

    public DateTime GetStartTime() => TimeWindow.Parse(startTime);

    public DateTime GetEndTime() => TimeWindow.Parse(endTime);

    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startTime, endTime);
}
