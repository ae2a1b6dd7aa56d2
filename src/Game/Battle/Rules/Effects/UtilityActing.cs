namespace Kelto.BattleScene;

/// <summary>Something that an effect did, for whoever shows it. Somebody who has lost heart is told of in the same way, without an effect.</summary>
public sealed record UtilityActing(UtilityActing.UtilityActingType type, Character character, Utility? utility)
{
    public enum UtilityActingType { acting, buffAdd, buffRemove, UnyongFrustration }
}
