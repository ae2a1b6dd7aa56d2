namespace Kelto.ShopScene;

/// <summary>Button that opens the list of the player's rise stones.</summary>
public sealed class RiseStoneUI_Obj : Component
{
    [Authored] public Button m_button = null!;
}
