namespace Kelto.Networking;

/// <summary>A campaign step whose reward the player has claimed.</summary>
public class PurchaseRewardStepRecord
{
    public int PurchaseRewardStepID;
}
