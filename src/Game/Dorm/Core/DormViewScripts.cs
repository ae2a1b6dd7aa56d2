/*
 * Maps names such as dorm-face to asynchronous steps that put the dorm into a particular view for
 * a Visitor. Each entry first awaits DormScripts.Enter, then changes the camera, the quality level
 * or a character's state, and ends by awaiting WaitUntilLoaded. The order matters, since
 * DormManager and the dorm systems are used right after entering without a null check.
 */
using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class DormViewScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["dorm-side"] = visitor => ShowFromPosition(visitor, 1),
        ["dorm-whole"] = visitor => ShowFromPosition(visitor, 2),
        ["dorm-face"] = visitor => TurnTo(visitor, isNight: false),
        ["dorm-face-night"] = visitor => TurnTo(visitor, isNight: true),
        ["dorm-plain"] = async visitor =>
        {
            await DormScripts.Enter(visitor, isNight: false);
            Quality.Level = 0;
            await visitor.WaitUntilLoaded();
        },
        ["dorm-near"] = async visitor =>
        {
            await DormScripts.Enter(visitor, isNight: false);
            Kelto.Core.GetSystem<DormCamera>()!.curFovRatio = 1;
            await visitor.WaitUntilLoaded();
        },
    };

    /// <summary>Moves the camera to a character, as if the player had tapped it.</summary>
    static async Task TurnTo(Visitor visitor, bool isNight)
    {
        await DormScripts.Enter(visitor, isNight);
        var (rooms, view) = (DormManager.GetInstance()!, Kelto.Core.GetSystem<DormCamera>()!);
        // Takes the first character, so the room must hold at least one.
        var character = Kelto.Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[0];
        character.ChangeAIState(DormAIStateID.Present);
        view.PlayerCtrlOn = false;
        view.FocusOnCharacter(character, 1.5f, rooms.ScreenshotRenderer.PrintScreen);
        // FocusPosition is read here after FocusOnCharacter has been called, so keep the two calls
        // in this order.
        rooms.TransparentController.DetectCameraToCharacter(Camera.Main!, character, view.FocusPosition);
        rooms.TransparentController.StartChange(0.8f);
        await MainThread.Delay(2);
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Shows the room from another camera position.</summary>
    /// <param name="cameraPosition">Index of the camera position, from 0 to 2.</param>
    static async Task ShowFromPosition(Visitor visitor, int cameraPosition)
    {
        await DormScripts.Enter(visitor, isNight: false);
        // SwitchEditorView combines index 1 with true for furnishing; here the same index goes
        // with false.
        Kelto.Core.GetSystem<DormCamera>()!.SwitchCamPos(cameraPosition, false);
        await visitor.WaitUntilLoaded();
    }
}
