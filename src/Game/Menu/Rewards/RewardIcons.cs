namespace Kelto;

public static class RewardIcons
{
    /// <summary>Shows a reward. A tap tells more of it.</summary>
    public static void Show(this IconUI icon, IconInfo reward, int quantity)
        => icon.SetInfo(reward.rarityBg, reward.icon, $"{quantity}", _ => SystemUI.GetInstance()?.ShowInfoBox(reward, quantity));
}
