using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto;

// Creates the units of a battle. The scene adds their models afterwards.
public sealed partial class CharacterSystem
{
    const int FirstEnemy = 5;

    IReadOnlyList<CustomTransform> enemyStartPositions = [];

    /// <summary>Creates the companions at their start positions. Badly wounded companions are left out.</summary>
    /// <param name="units">The companion in each team slot; null for an empty slot.</param>
    /// <param name="strategies">The <see cref="AiStrategy"/> of each companion, as a number.</param>
    /// <param name="unyongs">Morale of each companion after the previous battle. If it is null, all start with half of the maximum.</param>
    /// <param name="findAccessories">Returns the accessories of a companion. If it is null, no companion has accessories.</param>
    public async Task CreateAllSabrels(IReadOnlyList<Sabrel?> units, IReadOnlyList<int> strategies, IReadOnlyList<CustomTransform> positions,
        IReadOnlyList<int>? unyongs = null, Func<Sabrel, IEnumerable<Accessory>>? findAccessories = null)
    {
        for (var slot = 0; slot < Math.Min(units.Count, positions.Count); slot++)
        {
            if (units[slot] is not { IsTooWounded: false } record || !SabrelPreset.Instance.DictID.ContainsKey(record.PresetID)) continue;
            var asset = await LoadAsset(Tools.GetCurrentSkinAssetMenuName(record.PresetID, record.Skin[0], isBattle: true));
            var unit = new Character(fight, record, slot, asset, findAccessories?.Invoke(record));
            unit.AttributeSetting(record.HP, unyongs?.ElementAtOrDefault(slot) ?? Character.HalfUnyong, (AiStrategy)strategies.ElementAtOrDefault(slot));
            unit.Enter(positions[slot]);
            Add(unit);
        }
    }

    /// <summary>Creates the enemies of a wave.</summary>
    public async Task CreateAllEnemy(BattlefieldPreset row, IReadOnlyList<CustomTransform> positions)
    {
        enemyStartPositions = positions;
        for (var i = 0; i < Math.Min(row.enemyPresetID.Length, positions.Count); i++)
        {
            if (EnemyPreset.Instance.Find(row.enemyPresetID[i]) is not { } enemy) continue;
            var unit = new Character(fight, enemy, i + FirstEnemy, row.LevelAt(i), await LoadAsset(enemy.prefab)) { AiStrategy = row.StrategyAt(i) };
            unit.Enter(positions[i]);
            Add(unit);
        }
    }

    /// <summary>Moves the companions back to their start positions.</summary>
    public void PlaceAllSabrels(IReadOnlyList<CustomTransform> positions) => SabrelAliveList.ForEach(unit => unit.Enter(positions[unit.BattleID]));

    static Task<CharacterCompleteAssetMenu?> LoadAsset(string? name)
        => AddressableTools.LoadAssetAsync<CharacterCompleteAssetMenu>(name);
}
