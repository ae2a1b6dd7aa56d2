using Kelto.BattleScene.Families;

namespace Kelto.BattleScene;

/// <summary>
/// Finds the functions that do the work of an effect, by its command, such as <c>POISONING</c>. The files in the folder <c>Families</c> define them.
/// </summary>
public static class EffectTable
{
    static readonly Dictionary<UtilityCommand, Effect> all = new[]
    {
        Modifiers.Table, Vitals.Table, AbnormalStates.Table, Conversions.Table, EffectManagement.Table, Movements.Table,
    }.SelectMany(static family => family).ToDictionary();

    /// <summary>
    /// Returns the functions that do the work of effects with this command. Some commands need no functions, because other classes check whether a unit has
    /// such a status effect.
    /// </summary>
    public static Effect Get(UtilityCommand command) => all.GetValueOrDefault(command, Effect.Nothing);
}
