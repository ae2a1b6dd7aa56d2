namespace Kelto.ShopScene;

/// <summary>Counter for one currency or item.</summary>
public sealed class ResourcesUI_Obj : Component
{
    [Authored] public Text m_text = null!;
    [Authored] public Image m_icon = null!;
    [Authored] public Button m_button = null!, m_plusButton = null!;
}
