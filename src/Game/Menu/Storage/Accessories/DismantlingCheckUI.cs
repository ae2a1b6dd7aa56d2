using Kelto.MainScene;

namespace Kelto;

/// <summary>Asks before things are taken apart.</summary>
[Unbuilt]
public sealed class DismantlingCheckUI : UIView<TopMainUIControl>
{
    public void OpenCheckBox_Character(List<long> sbIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
    {
    }

    public void OpenCheckBox_Accessory(List<long> accessoryIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
    {
    }

    public void OpenCheckBox_Accessory(DismantlingPreset preset, Action confirmAction)
    {
    }

    public void SetResourcesText(AccessoryListUI.AccessoryResource resource)
    {
    }
}
