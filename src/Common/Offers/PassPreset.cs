namespace Kelto;

/// <summary>The levels of the battle passes: the reward for everyone, and in three lists that go together those of the paid track.</summary>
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
