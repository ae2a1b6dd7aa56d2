namespace Kelto.BattleScene;

/// <summary>Record that an effect has acted on a unit. The animations show it later. If the unit has lost all its morale, <c>utility</c> is null.</summary>
public sealed record UtilityActing(UtilityActing.UtilityActingType type, Character character, Utility? utility)
{
    public enum UtilityActingType { acting, buffAdd, buffRemove, UnyongFrustration }
}
