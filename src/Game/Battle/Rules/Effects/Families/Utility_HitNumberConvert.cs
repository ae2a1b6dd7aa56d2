namespace Kelto.BattleScene;

/// <summary>Status effect that counts the hits of its unit.</summary>
public sealed class Utility_HitNumberConvert(UtilityPreset preset, int sourceBattleID, UtilitySourceType utilitySource, FormationType formationType)
    : Utility(preset, sourceBattleID, utilitySource, formationType)
{
    public int HitNumber { get; private set; }

    public void Hit() => HitNumber++;
}
