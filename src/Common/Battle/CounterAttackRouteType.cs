/*
 * Direction of a route; with no unset member, the default is Forward.
 */
namespace Kelto.BattleScene;

public enum CounterAttackRouteType
{
    Forward, Backward,
}
