/*
 * Maps names to ways through the spa: the main screen, the unit list, resting units and the ticket
 * dialog. Rest prepares the last two by selecting five units and confirming the list.
 */
using Engine;
using Kelto;

namespace Launcher;

sealed class SpaWalks : RoomWalks
{
    const string Free = "FirstPage/Row/1/Card/Face";

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["spa"] = visitor => InGame(visitor, "Buttons/Spa"),
        ["spa-list"] = visitor => InGame(visitor, "Buttons/Spa", Free),
        ["spa-rest"] = Rest,
        ["spa-tickets"] = async visitor =>
        {
            await Rest(visitor);
            await visitor.Tap(Free);
        },
    };

    /// <summary>With five who have come home tired.</summary>
    static async Task Rest(Visitor visitor)
    {
        await InGame(visitor, "Buttons/Spa", Free);
        foreach (var card in Scenes.FindAll<CharacterSlot>().Where(static card => card.Object.ActiveInHierarchy).Take(5)) await visitor.Tap(card.face.Rect.MiddleOnScreen());
        await visitor.Tap("Lists/Bar/OK");
        // Fatigue rises by 140 per unit in dictionary order, starting at 0, so the third unit gets
        // 280. The cards are redrawn afterwards to show it.
        foreach (var (index, unit) in UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.Values.Index()) (unit.Fatigue, unit.FatigueChangeTime) = (index * 140, GameTimeController.Now);
        Scenes.Find<Kelto.SpaScene.SpaUI>()!.UpdateSpaSlot();
        await visitor.Settle();
    }
}
