namespace Kelto.DormScene;

/// <summary>What is to be bought.</summary>
/// <param name="standardCoin">What one costs, in both kinds of coins.</param>
/// <param name="okAction">Buys as many as the player wants.</param>
/// <param name="limitAmount">The most that can be bought at once; 0 for any number.</param>
public sealed class BuyFurnitureUIEventArgs(BuyCommodityMode buyMode, string name, Sprite? icon, int standardCoin, int premiumCoin, Action<int> okAction, int limitAmount) : EventArgs
{
    public readonly BuyCommodityMode mode = buyMode;
    public readonly string name = name;
    public readonly Sprite? icon = icon;
    public readonly int standardCoin = standardCoin, premiumCoin = premiumCoin, limitAmount = limitAmount;
    public readonly Action<int> okAction = okAction;
}
