using Kelto.BattleScene.Families;

namespace Kelto.BattleScene;

/// <summary>Finds what a command does. Each family of commands has a file of its own in <c>Families</c>.</summary>
public static class EffectTable
{
    static readonly Dictionary<UtilityCommand, Effect> all = new[]
    {
        Modifiers.Table, Vitals.Table, AbnormalStates.Table, Conversions.Table, Management.Table, Movements.Table,
    }.SelectMany(static family => family).ToDictionary();

    /// <summary>Commands that only other rules look for do nothing by themselves.</summary>
    public static Effect Of(UtilityCommand command) => all.GetValueOrDefault(command, Effect.Nothing);
}
