/*
 * Creates the match executor on first access, then returns that same one.
 */
namespace Kelto;

public sealed partial class UserNetwork
{
    public PVPBattleExecutor PVPBattleExecutor => field ??= new(this);
}
