namespace Kelto.MainScene;

/// <summary>Data of a banner that opens the map of an event.</summary>
public sealed class EventBannerData(EventBannerPreset preset)
{
    public int ID = preset.ID, MapID = preset.MapID;
    public string MapType = preset.MapType, BannerImage = preset.BannerImage;
    public string startTime = preset.EventStartTime, endTime = preset.EventEndTime;

    /// <summary>Whether the event was open at the last check. <see cref="RecheckIsOpen"/> updates the value.</summary>
    public bool IsOpen = preset.IsOpen();

    public DateTime GetStartTime() => TimeWindow.Parse(startTime);

    public DateTime GetEndTime() => TimeWindow.Parse(endTime);

    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startTime, endTime);
}
