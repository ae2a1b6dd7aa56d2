/*
 * Adds rank and tip texts to the columns shared by all fighters.
 */
using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of enemies.</summary>
[LoadedAt(LoadTime.Login)]
public class EnemyPreset : FighterPreset<EnemyPreset>
{
    public string enemyLevel = "", tip = "";

    /// <summary>
    /// Parsed from enemyLevel at each read, so JSON leaves it out.
    /// </summary>
    [JsonIgnore]
    public EnemyLevelType Rank => Parser.ToEnum(enemyLevel, EnemyLevelType.Null);
}
