namespace Kelto.BattleScene;

/// <summary>Counts the hits that somebody lands while she has it.</summary>
public sealed class Utility_HitNumberConvert(UtilityPreset preset, int sourceBattleID, UtilitySourceType utilitySource, FormationType formationType)
    : Utility(preset, sourceBattleID, utilitySource, formationType)
{
    public int HitNumber { get; private set; }

    public void Hit() => HitNumber++;
}
