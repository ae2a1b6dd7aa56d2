using Kelto.BattleScene.Families;

namespace Kelto.BattleScene;

/// <summary>Finds the functions of an effect command. They are defined in the folder <c>Families</c>, in one file for each group of commands.</summary>
public static class EffectTable
{
    static readonly Dictionary<UtilityCommand, Effect> all = new[]
    {
        Modifiers.Table, Vitals.Table, AbnormalStates.Table, Conversions.Table, EffectManagement.Table, Movements.Table,
    }.SelectMany(static family => family).ToDictionary();

    /// <summary>Returns the functions of a command. Some commands have none, because other classes check whether a unit has the effect.</summary>
    public static Effect Get(UtilityCommand command) => all.GetValueOrDefault(command, Effect.Nothing);
}
