namespace Kelto.ShopScene;

/// <summary>Takes away the bar of what the player owns for as long as its object is seen, because the bar would lie over it.</summary>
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
