/*
 * Connects the accessory info box to the strengthening screen, hiding the box before that screen
 * opens.
 */
using Kelto.MainScene;

namespace Kelto;

public sealed partial class AccessoryInfoBoxUI
{
    private partial bool CanStrengthen => AccessoryStrengthenUIControl.GetInstance() is not null;

    partial void OpenStrengthenUI()
    {
        Hide(false);
        AccessoryStrengthenUIControl.Open(CurAccessoryID);
    }
}
