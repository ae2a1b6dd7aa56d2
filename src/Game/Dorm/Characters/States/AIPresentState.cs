/*
 * Runs the close view from opening to closing. Entering locks the room controls, opens the UI and
 * remembers the seat, so that the interact state can return there. CameraMove then waits for the
 * character to stand and moves the camera; touching starts only when the camera arrives. Leaving
 * undoes this and unlocks the controls.
 */
namespace Kelto.DormScene;

/// <summary>The close view is open. The player can touch the character and give it gifts.</summary>
public sealed class AIPresentState(DormCharacter character) : AIBaseState(character)
{
    const float CameraDuration = 1.5f, FadeDuration = 0.8f, CameraReturnDuration = 1;

    readonly TouchHandler touchHandler = new(character);
    readonly CloseViewBehavior behavior = new(character);

    /// <summary>True if the camera is moving to the character or has arrived.</summary>
    bool hasCameraStarted;
    bool EnableInteract;
    /// <summary>
    /// Changes on entering and on leaving, so a waiting CameraMove can tell that its visit is over.
    /// Example: the first visit is 1, leaving makes it 2, and a second visit is 3, so the task
    /// holding 1 stops.
    /// </summary>
    int visitCount;

    static DormCamera View => Core.GetSystem<DormCamera>()!;

    public override bool DoBeforeEntering()
    {
        EnableControls(false);
        Rooms.OpenUI(Rooms.interactUI, null);
        Rooms.interactUI.SetInteractCharacter(dormCharacter);
        Rooms.interactUI.EnableInteractable(false);
        (aiData.returnFurniture, aiData.returnPointIndex) = interactSystem.FindSeat(dormCharacter);
        dormCharacter.PlayAnimation("Idle");
        CameraMove(++visitCount).Forget();
        return true;
    }

    public override void Update()
    {
        var canTouch = EnableInteract && Rooms.interactUI.EnableInteract && Rooms.nowShowUI == Rooms.interactUI;
        // Runs even while touching is disabled; isFree is then false.
        behavior.Update(isFree: canTouch && !touchHandler.IsTouching);
        if (canTouch) touchHandler.Update();
    }

    public override void DoBeforeLeaving()
    {
        visitCount++;
        behavior.End();
        touchHandler.End();
        Rooms.ScreenshotRenderer.StopPrintScreen();
        Rooms.TransparentController.SetBack();
        Core.GetSystem<DormTalkSystem>()!.EndInteractTalk();
        // If the camera has moved, the controls stay locked until it is back. Otherwise no
        // callback would come, so unlock them now.
        if (hasCameraStarted) View.SetCameraBack(CameraReturnDuration, static () => EnableControls(true));
        else EnableControls(true);
        (hasCameraStarted, EnableInteract) = (false, false);
        Rooms.interactUI.Leave(dormCharacter);
    }

    async Task CameraMove(int number)
    {
        await MainThread.NextFrame();
        // Wait until the character has got up from its furniture.
        await MainThread.Until(() => number != visitCount || !dormCharacter.Exists() || !dormCharacter.IsMoving);
        // The wait also ends when the visit is over or the character is gone, so check both again
        // before moving the camera.
        if (number != visitCount || !dormCharacter.Exists()) return;
        hasCameraStarted = true;
        View.FocusOnCharacter(dormCharacter, CameraDuration, () =>
        {
            Rooms.interactUI.interactUIView.SetupInteractAreaTransform(dormCharacter);
            Rooms.ScreenshotRenderer.PrintScreen();
            Rooms.interactUI.EnableInteractable(true);
            EnableInteract = true;
            behavior.Greet();
        });
        Rooms.TransparentController.DetectCameraToCharacter(Camera.Main!, dormCharacter, View.FocusPosition);
        Rooms.TransparentController.StartChange(FadeDuration);
    }

    /// <summary>Enables or disables the camera controls and the touches on characters.</summary>
    static void EnableControls(bool isEnabled)
    {
        var interaction = interactSystem;
        (View.PlayerCtrlOn, interaction.EnableCharacterGrabbing, interaction.EnableCharacterInteract) = (isEnabled, isEnabled, isEnabled);
    }
}
