namespace Kelto.DormScene;

// Screens for the interaction with a character.
public sealed partial class DormManager
{
    [Authored] public InteractUIControl interactUI = null!;
    [Authored] public SendGiftUIControl sendGiftUI = null!;
    [Authored] public ReturnPresentUIControl returnPresentUI = null!;
}
