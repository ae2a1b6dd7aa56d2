namespace Kelto;

/// <summary>
/// Table of pass levels. Each level has a free reward, and additional rewards for players who have paid. Three lists describe the additional rewards; entries
/// at the same index belong to the same reward.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class PassPreset : Preset<PassPreset>
{
    public int passId, level;
    public SpoilType bonusType;
    public int contentID, quantity;
    public int[] extraContentID = [];
    public SpoilType[] extraBonusType = [];
    public int[] extraQuantity = [];
}
