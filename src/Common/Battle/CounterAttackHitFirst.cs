/*
 * Names who hits first, or both at once; NotSet is the default.
 */
namespace Kelto.BattleScene;

public enum CounterAttackHitFirst
{
    NotSet, Character, Enemy, Simultaneous,
}
