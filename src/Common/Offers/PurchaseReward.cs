namespace Kelto.Networking;

/// <summary>Amount that the player has spent in a campaign.</summary>
public class PurchaseReward
{
    public int PurchaseRewardID, Value;
}
