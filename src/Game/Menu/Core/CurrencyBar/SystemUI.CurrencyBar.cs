/*
 * Holds the currency bar and forwards requests to hide it.
 */
using Kelto.ShopScene;

namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public ResourcesUIControl m_resourcesUIControl = null!;

    public void HideResourcesUI() => m_resourcesUIControl.HideResourcesUI();
}
