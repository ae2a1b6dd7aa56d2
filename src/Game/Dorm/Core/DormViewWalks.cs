using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class DormViewWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-side"] = visitor => See(visitor, 1),
        ["dorm-whole"] = visitor => See(visitor, 2),
        ["dorm-near"] = async visitor =>
        {
            await DormWalks.Enter(visitor, isNight: false);
            Kelto.Core.GetSystem<DormCamera>()!.curFovRatio = 1;
            await visitor.Settle();
        },
    };

    /// <summary>From another place.</summary>
    static async Task See(Visitor visitor, int place)
    {
        await DormWalks.Enter(visitor, isNight: false);
        Kelto.Core.GetSystem<DormCamera>()!.SwitchCamPos(place, false);
        await visitor.Settle();
    }
}
