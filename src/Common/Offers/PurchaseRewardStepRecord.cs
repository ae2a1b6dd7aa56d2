namespace Kelto.Networking;

/// <summary>A step of a purchase bonus whose rewards the player has claimed.</summary>
public class PurchaseRewardStepRecord
{
    public int PurchaseRewardStepID;
}
