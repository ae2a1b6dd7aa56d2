namespace Kelto.BattleScene;

/// <summary>
/// A function that does a part of an effect's work, for example reduces the health of a unit. It is called when the effect begins, acts or ends.
/// </summary>
/// <param name="effect">The unit's own copy of the effect. The function may change its values.</param>
/// <param name="unit">The unit on which the effect acts.</param>
public delegate void UtilityAction(Utility effect, Character unit);

/// <summary>
/// The functions that do the work of an effect, for example of poison. Each one is called at another moment. If it is null, nothing happens then.
/// </summary>
public sealed class Effect
{
    public static readonly Effect Nothing = new();

    /// <summary>Called each time that the effect is cast on a unit, before all other functions. Sets the start values.</summary>
    public Action<Utility>? Initialize { get; init; }

    /// <summary>Called each time that the effect acts on its unit.</summary>
    public UtilityAction? Active { get; init; }

    /// <summary>
    /// Called when a unit receives the status effect. To undo changes at the end of the effect, the function sets <see cref="Utility.Undo"/>.
    /// </summary>
    public UtilityAction? Added { get; init; }

    /// <summary>Called when the unit loses the status effect.</summary>
    public UtilityAction? Removed { get; init; }

    /// <summary>
    /// Called after each event of the kind <see cref="ReactionTiming"/>, for example a hit on the unit. The function can change the status effect.
    /// </summary>
    public UtilityAction? Reaction { get; init; }

    /// <summary>The kind of event after which <see cref="Reaction"/> is called, for example a hit on the unit.</summary>
    public UtilityActiveTiming ReactionTiming { get; init; }

    /// <summary>Called when the animation shows that the effect acts. The game logic has calculated the result earlier.</summary>
    public UtilityAction? Shown { get; init; }
}
