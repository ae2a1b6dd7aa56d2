namespace Kelto;

/// <summary>Currencies of the game. <c>Cash</c> is real money.</summary>
public enum Currency
{
    Cash, Wood, Metal, AnimalProduct, Ore, SoulStone, Crystal, KizunaPoint, FurCoinStandard, FurCoinPremium,
    FriendPoint, HonorPoint, GuildPoint, EventPoint, DuelPoint, Crystal_Paid, Coin = 20, Free,
}
