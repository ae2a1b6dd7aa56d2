namespace Kelto;

/// <summary>Table of units that increase the drops of a stage, in percent.</summary>
[LoadedAt(LoadTime.Login)]
public class DropsBonusPreset : Preset<DropsBonusPreset>
{
    public int BonusCharacterID;
    public float BonusRate;
}
