/*
 * Copies the fields that both preset tables share into one type, so that callers can treat draws
 * from either table alike.
 */
namespace Kelto.MainScene;

/// <summary>A draw of the workshop.</summary>
[Unbuilt]
public sealed class ForgingTypeData
{
    public int id;
    public string name, bannerImage, startDate, endDate;
    public bool IsOpen;

    public ForgingTypeData(ForgingTypePreset preset)
    {
        (id, name, bannerImage, startDate, endDate) = (preset.ID, preset.name, preset.bannerImage, preset.startDate, preset.endDate);
        RecheckIsOpen();
    }

    public ForgingTypeData(SeikoTypePreset preset)
    {
        (id, name, bannerImage, startDate, endDate) = (preset.ID, preset.name, preset.bannerImage, preset.startDate, preset.endDate);
        RecheckIsOpen();
    }

    /// <summary>
    /// IsOpen is a stored result that does not follow the clock; call this again to update it.
    /// </summary>
    public bool RecheckIsOpen() => IsOpen = TimeWindow.IsOpen(startDate, endDate);
}
