namespace Kelto;

/// <summary>Table of the collection's texts about enemies. The ID is that of the enemy.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IllustrationEnemyPreset : Preset<IllustrationEnemyPreset>
{
    public string history = "";
}
