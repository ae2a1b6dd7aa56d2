namespace Kelto.BattleScene;

/// <summary>
/// Record that an effect has acted on a unit, so that the animations can show it later. <c>utility</c> is null if the record only says that the unit has lost
/// all its morale.
/// </summary>
public sealed record UtilityActing(UtilityActing.UtilityActingType type, Character character, Utility? utility)
{
    public enum UtilityActingType { acting, buffAdd, buffRemove, UnyongFrustration }
}
