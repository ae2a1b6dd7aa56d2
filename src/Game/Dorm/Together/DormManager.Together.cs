namespace Kelto.DormScene;

// What the player sees while she is with one of those who live here.
public sealed partial class DormManager
{
    [Authored] public InteractUIControl interactUI = null!;
    [Authored] public SendGiftUIControl sendGiftUI = null!;
    [Authored] public ReturnPresentUIControl returnPresentUI = null!;
}
