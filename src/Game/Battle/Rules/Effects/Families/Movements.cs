using Kelto.AssetMenu;

namespace Kelto.BattleScene.Families;

/// <summary>Effects that knock units back, change their landing areas, or summon enemies and terrain objects.</summary>
static class Movements
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // Throws the unit into the air. Arguments from the effect's table row: height in world units, and duration in seconds. Only the animation uses them. In
        // the game logic, nothing changes, because the unit lands where it stood.
        [UtilityCommand.REPELUP] = Effect.Nothing,
        // Knocks the unit back. Arguments from the effect's table row: the distance in world units, and the speed of the animation in world units per second.
        [UtilityCommand.REPEL] = new()
        {
            Active = static (effect, unit) =>
            {
                if (!unit.IsBoss && Source(effect, unit) is { } source) KnockBack.MoveBack(source, unit, effect.Number(0));
            },
        },
        // Enlarges the area in which the unit can land after its attack. Arguments from the effect's table row: the percentage by which the area becomes
        // longer, and an additional length in world units.
        [UtilityCommand.MOVE] = new()
        {
            Active = static (effect, unit) => unit.FallArea?.SetRangePower(1 + effect.Whole(0) / 100f, effect.Whole(1)),
            Removed = static (_, unit) => unit.FallArea?.SetRangePower(1, 0),
        },
        // Summons up to four enemies. The effect's table row contains one argument for each of them: "ID in the table of enemies,level,number of the start
        // position".
        [UtilityCommand.SUMMON_ENEMY] = new()
        {
            Active = static (effect, unit) =>
            {
                foreach (var entry in effect.Args.Take(4).Select(static text => Parser.ToInts(text, ',')))
                {
                    var (enemy, level, position) = (entry[0], entry.Length > 1 ? entry[1] : 1, entry.Length > 2 ? entry[2] : 1);
                    unit.Fight.PendingSummons.Enqueue(() => unit.Fight.Characters.Summon(enemy, level, position));
                }
            },
        },
        // Summons a terrain object. Arguments from the effect's table row: the name of the object's data asset, and the number of turns for which it stays.
        [UtilityCommand.SUMMON_HIGHDIFFOBJ] = new() { Added = static (effect, unit) => unit.Fight.PendingSummons.Enqueue(() => SummonTerrain(effect, unit)) },
        [UtilityCommand.DELETE_HIGHDIFFOBJ] = new()
        {
            Active = static (effect, unit) => unit.Fight.PendingSummons.Enqueue(() =>
            {
                unit.Fight.Terrain.ClearSummonedHDO(effect.Args[0], Source(effect, unit));
                return Task.CompletedTask;
            }),
        },
    };

    static async Task SummonTerrain(Utility effect, Character unit)
    {
        if (await AddressableTools.LoadAssetAsync<CompletedHDOAssetMenu>(effect.Args[0]) is not { } asset) return;
        var piece = asset.CreateGOInstance();
        piece.ActiveSelf = false;
        var rotation = Angles.AroundAxis(Vector3.UnitY, unit.Fight.Dice.Between(0f, 360f));
        unit.Fight.Terrain.SummonHDO(piece, piece.Get<BattleCollider>()!, unit.Position with { Y = 0 }, rotation, effect.Whole(1), effect.Args[0], Source(effect, unit));
        if (!piece.ActiveSelf) piece.Destroy();
    }

    /// <summary>Returns the unit whose skill has cast the effect; null if this unit is not in the battle.</summary>
    static Character? Source(Utility effect, Character unit) => unit.Fight.Characters.GetCharacterWithBattleID(effect.SourceBattleID);
}
