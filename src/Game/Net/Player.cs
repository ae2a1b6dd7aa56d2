/*
 * Holds the player's name and balances in fields, and adds both crystal balances on each read.
 */
namespace Kelto.Networking;

/// <summary>Who plays, and what she has.</summary>
[Unbuilt]
public class Player
{
    public string Name = "";
    public long SecretaryID;
    public int Ore, Crystal, Crystal_Paid, Coin, FurCoinStandard, FurCoinPremium, FriendPoint, HonorPoint, GuildPoint, EventPoint;

    public int Crystal_Total => Crystal + Crystal_Paid;
}
