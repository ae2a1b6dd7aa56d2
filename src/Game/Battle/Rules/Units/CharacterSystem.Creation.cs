using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto;

// How everybody comes onto the field. Models are given to them afterwards, by whoever shows the battle.
public sealed partial class CharacterSystem
{
    const int FirstEnemy = 5;

    IReadOnlyList<CustomTransform> enemyPlaces = [];

    /// <summary>Lets the player's units enter, each at the place of her slot. The dying stay behind.</summary>
    /// <param name="units">By their slots; null for an empty one.</param>
    /// <param name="unyongs">How much heart each has kept from the battle before; without it everybody has half of it.</param>
    public async Task CreateAllSabrels(IReadOnlyList<Sabrel?> units, IReadOnlyList<int> strategies, IReadOnlyList<CustomTransform> places,
        IReadOnlyList<int>? unyongs = null)
    {
        for (var slot = 0; slot < Math.Min(units.Count, places.Count); slot++)
        {
            if (units[slot] is not { DeadState: not DeadState.Dying } record || !SabrelPreset.Instance.DictID.ContainsKey(record.PresetID)) continue;
            var unit = new Character(fight, record, slot, await LoadAsset(Tools.GetCurrentSkinAssetMenuName(record.PresetID, record.Skin[0], isBattle: true)));
            unit.AttributeSetting(record.HP, unyongs?.ElementAtOrDefault(slot) ?? Character.HalfUnyong, (AiStrategy)strategies.ElementAtOrDefault(slot));
            unit.Enter(places[slot]);
            Add(unit);
        }
    }

    /// <summary>Lets the foes of a wave enter.</summary>
    public async Task CreateAllEnemy(BattlefieldPreset row, IReadOnlyList<CustomTransform> places)
    {
        enemyPlaces = places;
        for (var i = 0; i < Math.Min(row.enemyPresetID.Length, places.Count); i++)
        {
            if (EnemyPreset.Instance.Find(row.enemyPresetID[i]) is not { } foe) continue;
            var unit = new Character(fight, foe, i + FirstEnemy, row.LevelAt(i), await LoadAsset(foe.prefab)) { AiStrategy = row.StrategyAt(i) };
            unit.Enter(places[i]);
            Add(unit);
        }
    }

    /// <summary>Puts the player's units back to where they began.</summary>
    public void PlaceAllSabrels(IReadOnlyList<CustomTransform> places) => SabrelAliveList.ForEach(unit => unit.Enter(places[unit.BattleID]));

    static Task<CharacterCompleteAssetMenu?> LoadAsset(string? name)
        => AddressableTools.LoadAssetAsync<CharacterCompleteAssetMenu>(name);
}
