/*
 * Holds named ways of looking at the dorm, each an asynchronous function that takes a Visitor
 * through DormWalks.Enter, adjusts the view and then awaits Settle. See and TurnTo carry the
 * shared steps for camera positions and for facing a character, while dorm-plain and dorm-near set
 * a single value inline. Only dorm-face-night enters with isNight true.
 */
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
        ["dorm-face"] = visitor => TurnTo(visitor, isNight: false),
        ["dorm-face-night"] = visitor => TurnTo(visitor, isNight: true),
        ["dorm-plain"] = async visitor =>
        {
            await DormWalks.Enter(visitor, isNight: false);
            Quality.Level = 0;
            await visitor.Settle();
        },
        ["dorm-near"] = async visitor =>
        {
            await DormWalks.Enter(visitor, isNight: false);
            Kelto.Core.GetSystem<DormCamera>()!.curFovRatio = 1;
            await visitor.Settle();
        },
    };

    /// <summary>Up to somebody, as the player does who turns to her.</summary>
    static async Task TurnTo(Visitor visitor, bool isNight)
    {
        // Must finish first, because the manager and the systems below are used without a null
        // check.
        await DormWalks.Enter(visitor, isNight);
        var (rooms, view) = (DormManager.GetInstance()!, Kelto.Core.GetSystem<DormCamera>()!);
        var her = Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[0];
        her.ChangeAIState(DormAIStateID.Present);
        view.PlayerCtrlOn = false;
        view.FocusOnCharacter(her, 1.5f, rooms.ScreenshotRenderer.PrintScreen);
        // Reads FocusPlace from the view, so it stays behind the FocusOnCharacter call.
        rooms.TransparentController.DetectCameraToCharacter(Camera.Main!, her, view.FocusPlace);
        rooms.TransparentController.StartChange(0.8f);
        await MainThread.Delay(2);
        await visitor.Settle();
    }

    /// <summary>From another place.</summary>
    static async Task See(Visitor visitor, int place)
    {
        await DormWalks.Enter(visitor, isNight: false);
        Kelto.Core.GetSystem<DormCamera>()!.SwitchCamPos(place, false);
        await visitor.Settle();
    }
}
