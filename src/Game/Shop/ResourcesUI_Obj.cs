namespace Kelto.ShopScene;

/// <summary>How much the player owns of one thing.</summary>
public sealed class ResourcesUI_Obj : Component
{
    [Authored] public Text m_text = null!;
    [Authored] public Image m_icon = null!;
    [Authored] public Button m_button = null!, m_plusButton = null!;
}
