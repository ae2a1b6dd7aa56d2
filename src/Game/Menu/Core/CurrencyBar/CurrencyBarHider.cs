namespace Kelto.ShopScene;

/// <summary>Hides the bar with the player's currencies while this object is visible, because the bar would cover it.</summary>
public sealed class CurrencyBarHider : Component
{
    ResourcesUIControl? currencyBar;

    protected override void OnEnabled()
    {
        currencyBar = SystemUI.GetInstance()?.m_resourcesUIControl;
        currencyBar?.AddHider();
    }

    protected override void OnDisabled() => currencyBar.OrNull()?.RemoveHider();
}
