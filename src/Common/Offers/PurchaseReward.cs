namespace Kelto.Networking;

/// <summary>Number of crystals that the player has bought with real money during a purchase bonus. The player receives rewards for certain numbers.</summary>
public class PurchaseReward
{
    public int PurchaseRewardID, Value;
}
