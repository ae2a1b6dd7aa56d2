namespace Kelto.Networking;

/// <summary>A step of a campaign whose reward was taken.</summary>
public class PurchaseRewardStepRecord
{
    public int PurchaseRewardStepID;
}
