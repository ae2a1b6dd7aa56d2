namespace Kelto.ShopScene;

/// <summary>Opens the list of rise stones.</summary>
public sealed class RiseStoneUI_Obj : Component
{
    [Authored] public Button m_button = null!;
}
