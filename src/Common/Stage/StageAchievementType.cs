namespace Kelto;

/// <summary>What an achievement of a stage asks for.</summary>
public enum StageAchievementType
{
    Pass, Progress, Deaths, BossKills, EnemyKills, EnemyPresetID, SBPresetID, WeaponType, CharacterType,
}
