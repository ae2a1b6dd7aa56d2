namespace Kelto.ShopScene;

/// <summary>Hides the bar with the player's currencies while this object is visible, because the bar would cover it.</summary>
public sealed class PurseCover : Component
{
    ResourcesUIControl? purse;

    protected override void OnEnabled()
    {
        purse = SystemUI.GetInstance()?.m_resourcesUIControl;
        purse?.Cover();
    }

    protected override void OnDisabled() => purse.OrNull()?.Uncover();
}
