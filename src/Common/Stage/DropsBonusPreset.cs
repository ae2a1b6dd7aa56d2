namespace Kelto;

/// <summary>Table of drop bonuses. The unit with the ID <c>BonusCharacterID</c> increases the drops of a stage by <c>BonusRate</c> percent.</summary>
[LoadedAt(LoadTime.Login)]
public class DropsBonusPreset : Preset<DropsBonusPreset>
{
    public int BonusCharacterID;
    public float BonusRate;
}
