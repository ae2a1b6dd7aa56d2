namespace Kelto;

/// <summary>What the collection tells of an enemy; the key is the enemy's.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IllustrationEnemyPreset : Preset<IllustrationEnemyPreset>
{
    public string history = "";
}
