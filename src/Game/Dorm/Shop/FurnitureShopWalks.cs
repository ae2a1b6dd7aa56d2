using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class FurnitureShopWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["furniture-filter"] = async visitor =>
        {
            await InGame(visitor, "Buttons/Dormitory");
            await MainThread.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
            var rooms = DormManager.GetInstance()!;
            rooms.OpenPopOutUI(rooms.sortUI, new SortUIEventArgs(SortOrder.Gorgeous, Kelto.DormScene.SortRule.Decrease, [2, 3], [SortOrder.ID, SortOrder.GetTime, SortOrder.Quantity, SortOrder.Gorgeous], static (_, _, _) => { }));
            await visitor.Settle();
        },
    };
}
