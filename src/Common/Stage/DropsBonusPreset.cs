namespace Kelto;

/// <summary>Units that raise what a stage drops, in percent.</summary>
[LoadedAt(LoadTime.Login)]
public class DropsBonusPreset : Preset<DropsBonusPreset>
{
    public int BonusCharacterID;
    public float BonusRate;
}
