namespace Kelto;

/// <summary>Table of pass levels: the free reward, and three lists that describe the additional rewards, position by position.</summary>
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
