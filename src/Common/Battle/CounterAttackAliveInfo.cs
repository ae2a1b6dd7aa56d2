/*
 * Tells alive from dead; the default value 0 means NotSet.
 */
namespace Kelto.BattleScene;

public enum CounterAttackAliveInfo
{
    NotSet, Alive, Dead,
}
