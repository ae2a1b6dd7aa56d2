/*
 * Runs the close view of one character. Entering takes the room controls from the player and
 * starts CameraMove, which waits until the character has settled and then sends the camera over.
 * Touches count only once the camera's callback has set EnableInteract; from then on Update passes
 * them to the touch handler. Leaving ends both helpers and returns camera and controls.
 */
namespace Kelto.DormScene;

/// <summary>The close view is open. The player can touch the character and give it gifts.</summary>
public sealed class AIPresentState(DormCharacter character) : AIBaseState(character)
{
    const float ComesUp = 1.5f, ClearsView = 0.8f, GoesBack = 1;

    readonly TouchHandler petting = new(character);
    readonly CloseViewBehavior attention = new(character);

    /// <summary>True if the camera is moving to the character or has arrived.</summary>
    bool hasSetOut;
    bool EnableInteract;
    int visit;

    static DormCamera View => Core.GetSystem<DormCamera>()!;

    /// <summary>
    /// The previous state has not been left yet, so FindSeatOf can still find a seat that this
    /// state change is about to free.
    /// </summary>
    public override bool DoBeforeEntering()
    {
        LetPlayerMove(false);
        Rooms.OpenUI(Rooms.interactUI, null);
        Rooms.interactUI.SetInteractCharacter(dormCharacter);
        Rooms.interactUI.EnableInteractable(false);
        (aiData.returnFurniture, aiData.returnPointIndex) = interactSystem.FindSeatOf(dormCharacter);
        dormCharacter.PlayAnimation("Idle");
        CameraMove(++visit).Forget();
        return true;
    }

    public override void Update()
    {
        var canTouch = EnableInteract && Rooms.interactUI.EnableInteract && Rooms.nowShowUI == Rooms.interactUI;
        attention.Update(isFree: canTouch && !petting.IsTouching);
        if (canTouch) petting.Update();
    }

    public override void DoBeforeLeaving()
    {
        visit++;
        attention.End();
        petting.End();
        Rooms.ScreenshotRenderer.StopPrintScreen();
        Rooms.TransparentController.SetBack();
        Core.GetSystem<DormTalkSystem>()!.EndInteractTalk();
        // Once the camera has set out, the controls come back only when it has returned.
        if (hasSetOut) View.SetCameraBack(GoesBack, static () => LetPlayerMove(true));
        else LetPlayerMove(true);
        (hasSetOut, EnableInteract) = (false, false);
        Rooms.interactUI.Leave(dormCharacter);
    }

    /// <summary>
    /// The number ties the wait to one visit. If it starts with 1 and the state is left meanwhile,
    /// visit becomes 2 and the camera stays where it is.
    /// </summary>
    async Task CameraMove(int own)
    {
        // The previous state is left after DoBeforeEntering, and that can start the very movement
        // that IsSettling reports.
        await MainThread.NextFrame();
        // Wait until the character has got up.
        await MainThread.Until(() => own != visit || dormCharacter == null || !dormCharacter.IsSettling);
        if (own != visit || dormCharacter == null) return;
        hasSetOut = true;
        View.FocusOnCharacter(dormCharacter, ComesUp, () =>
        {
            Rooms.interactUI.interactUIView.SetupInteractAreaTransform(dormCharacter);
            Rooms.ScreenshotRenderer.PrintScreen();
            Rooms.interactUI.EnableInteractable(true);
            EnableInteract = true;
            attention.Greet();
        });
        Rooms.TransparentController.DetectCameraToCharacter(Camera.Main!, dormCharacter, View.FocusPosition);
        Rooms.TransparentController.StartChange(ClearsView);
    }

    /// <summary>Enables or disables the camera controls and the touches on characters.</summary>
    static void LetPlayerMove(bool can)
    {
        var people = interactSystem;
        (View.PlayerCtrlOn, people.EnableCharacterGrabbing, people.EnableCharacterInteract) = (can, can, can);
    }
}
