/*
 * Holds the item and dismantling dialogs of the system UI, and shows rewards by handing them to
 * the item dialog.
 */
using Kelto.MainScene;

namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public ItemInfoBoxUIControl itemInfoBoxUIControl = null!;
    [Authored] public DismantlingCheckUI dismantlingCheckUI = null!;

    public partial void ShowInfoBox(IconInfo reward, int quantity) => itemInfoBoxUIControl.ShowInfoBox(reward, quantity);
}
