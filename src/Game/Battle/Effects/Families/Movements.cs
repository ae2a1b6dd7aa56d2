namespace Kelto.BattleScene.Families;

/// <summary>What throws somebody, changes where she may land, or calls up foes and terrain.</summary>
[Unbuilt]
static class Movements
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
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
            Active = static (effect, unit) => unit.FallArea?.SetRangePower(1 + effect.Whole(0) * 0.01f, effect.Whole(1)),
            Removed = static (_, unit) => unit.FallArea?.SetRangePower(1, 0),
        },
        [UtilityCommand.DELETE_HIGHDIFFOBJ] = new() { Active = static (effect, unit) => unit.Fight.Terrain.ClearSummonedHDO(effect.Args[0], Source(effect, unit)) },
    };

    /// <summary>Whose skill it is.</summary>
    static Character? Source(Utility effect, Character unit) => unit.Fight.Characters.GetCharacterWithBattleID(effect.SourceBattleID);
}
