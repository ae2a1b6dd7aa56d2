namespace Kelto;

/// <summary>Table of seasons. Each season has a pass, whose levels give rewards.</summary>
[LoadedAt(LoadTime.MainScene)]
public class PassTypePreset : Preset<PassTypePreset>
{
    public string name = "", startDate = "", endDate = "", banner = "";

    public DateTime GetStartTime() => TimeWindow.Parse(startDate);

    public DateTime GetEndTime() => TimeWindow.Parse(endDate);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);
}
