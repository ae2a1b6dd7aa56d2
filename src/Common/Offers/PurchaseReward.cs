namespace Kelto.Networking;

/// <summary>How much the player has spent toward a campaign.</summary>
public class PurchaseReward
{
    public int PurchaseRewardID, Value;
}
