using Kelto.AssetMenu;

namespace Kelto.BattleScene.Families;

/// <summary>What throws somebody, changes where she may land, or calls up foes and terrain.</summary>
static class Movements
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // How high, and for how many seconds. She comes down where she stood, so that there is only something to see.
        [UtilityCommand.REPELUP] = Effect.Nothing,
        // How far, and how fast that is seen.
        [UtilityCommand.REPEL] = new()
        {
            Active = static (effect, unit) =>
            {
                if (!unit.IsBoss && Source(effect, unit) is { } source) KnockBack.MoveBack(source, unit, effect.Number(0));
            },
        },
        // By how many percent she may land farther, and how much farther still.
        [UtilityCommand.MOVE] = new()
        {
            Active = static (effect, unit) => unit.FallArea?.SetRangePower(1 + effect.Whole(0) / 100f, effect.Whole(1)),
            Removed = static (_, unit) => unit.FallArea?.SetRangePower(1, 0),
        },
        // Up to four foes, each by her row, her level and the place that she would like.
        [UtilityCommand.SUMMON_ENEMY] = new()
        {
            Active = static (effect, unit) =>
            {
                foreach (var entry in effect.Args.Take(4).Select(static text => Parser.ToInts(text, ',')))
                {
                    var (foe, level, place) = (entry[0], entry.Length > 1 ? entry[1] : 1, entry.Length > 2 ? entry[2] : 1);
                    unit.Fight.Arrivals.Enqueue(() => unit.Fight.Characters.Summon(foe, level, place));
                }
            },
        },
        // A piece of terrain by its key, and for how many turns.
        [UtilityCommand.SUMMON_HIGHDIFFOBJ] = new() { Added = static (effect, unit) => unit.Fight.Arrivals.Enqueue(() => RaiseTerrain(effect, unit)) },
        [UtilityCommand.DELETE_HIGHDIFFOBJ] = new()
        {
            Active = static (effect, unit) => unit.Fight.Arrivals.Enqueue(() =>
            {
                unit.Fight.Terrain.ClearSummonedHDO(effect.Args[0], Source(effect, unit));
                return Task.CompletedTask;
            }),
        },
    };

    static async Task RaiseTerrain(Utility effect, Character unit)
    {
        if (await AddressableTools.LoadAssetAsync<CompletedHDOAssetMenu>(effect.Args[0]) is not { } asset) return;
        var piece = asset.CreateGOInstance();
        piece.ActiveSelf = false;
        var rotation = Angles.About(Vector3.UnitY, unit.Fight.Dice.Between(0f, 360f));
        unit.Fight.Terrain.SummonHDO(piece, piece.Get<BattleCollider>()!, unit.Position with { Y = 0 }, rotation, effect.Whole(1), effect.Args[0], Source(effect, unit));
        if (!piece.ActiveSelf) piece.Destroy();
    }

    /// <summary>Whose skill it is.</summary>
    static Character? Source(Utility effect, Character unit) => unit.Fight.Characters.GetCharacterWithBattleID(effect.SourceBattleID);
}
