namespace Kelto;

public static class RewardIcons
{
    /// <summary>Shows a reward in an icon. A tap opens its details.</summary>
    public static void Show(this IconUI icon, IconInfo reward, int quantity)
        => icon.SetInfo(reward.rarityBg, reward.icon, $"{quantity}", _ => SystemUI.GetInstance()?.ShowInfoBox(reward, quantity));
}
