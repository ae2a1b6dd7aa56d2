namespace Kelto;

/// <summary>What the player must do for an achievement.</summary>
public enum StageAchievementType
{
    Pass, Progress, Deaths, BossKills, EnemyKills, EnemyPresetID, SBPresetID, WeaponType, CharacterType,
}
