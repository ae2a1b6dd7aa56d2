/*
 * Maps script names to steps that bring the game into a certain state of the spa. The simple
 * scripts only tap through the screens, while the others first call OpenWithRestingUnits to fill
 * slots and then continue from there.
 */
using Engine;
using Kelto;
using Kelto.SpaScene;

namespace Launcher;

sealed class SpaScripts : UiScripts
{
    const string Free = "FirstPage/Row/1/Card/Face";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["spa"] = visitor => InGame(visitor, "Buttons/Spa"),
        ["spa-list"] = visitor => InGame(visitor, "Buttons/Spa", Free),
        ["spa-rest"] = OpenWithRestingUnits,
        ["spa-tickets"] = async visitor =>
        {
            await OpenWithRestingUnits(visitor);
            // The same tap as in "spa-list" now opens the ticket dialog, because SelectSlot finds
            // a unit in this slot.
            await visitor.Tap(Free);
        },
        ["massage"] = visitor => Massage(visitor, AcheArea.Back),
        ["massage-arm"] = visitor => Massage(visitor, AcheArea.Arm),
        ["massage-feet"] = visitor => Massage(visitor, AcheArea.Lag),
        ["massage-short"] = async visitor =>
        {
            await OpenWithRestingUnits(visitor);
            SpaManager.GetInstance()!.TransToMode(SpaState.Massage_Simple, null, null);
            await MainThread.Delay(6);
        },
    };

    /// <summary>Starts massages until the requested area of the body is massaged, because the game selects the area at random.</summary>
    static async Task Massage(Visitor visitor, AcheArea area)
    {
        await OpenWithRestingUnits(visitor);
        var manager = SpaManager.GetInstance()!;
        // The area is compared only after curState has reached Massage; another pass starts a new
        // massage if it differs.
        do
        {
            manager.StartSpa(null, 4);
            await MainThread.Until(() => manager.curState == SpaState.Massage);
        }
        while (manager.curArea != area);
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Opens the spa with five resting units of different fatigue.</summary>
    static async Task OpenWithRestingUnits(Visitor visitor)
    {
        await InGame(visitor, "Buttons/Spa", Free);
        // Each tap selects a unit for the lowest free slot; nothing is saved until OK is tapped.
        foreach (var card in Scenes.FindAll<CharacterSlot>().Where(static card => card.Object.ActiveInHierarchy).Take(5))
            await visitor.Tap(card.face.Rect.GetScreenCenter());
        await visitor.Tap("Lists/Bar/OK");
        // Sets all units of the player, not just the resting ones: 0, 140, 280 and so on. The
        // first therefore appears as recovered.
        foreach (var (index, unit) in User.SabrelNetwork.SabrelDict.Values.Index())
            (unit.Fatigue, unit.FatigueChangeTime) = (index * 140, GameTimeController.Now);
        Scenes.Find<SpaUI>()!.UpdateSpaSlot();
        await visitor.WaitUntilLoaded();
    }
}
