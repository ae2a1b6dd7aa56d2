namespace Kelto.Networking;

/// <summary>The player's monthly cards. After buying such a card, the player receives a gift every day until the card expires.</summary>
public sealed class SubscriptionNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public List<Subscription> subscriptionList { get; private set; } = [];

    public void RecvSubscriptionInfo(List<Subscription> list) => subscriptionList = list;

    public void RecvSubscriptionInfo(Subscription subscription)
    {
        var index = subscriptionList.FindIndex(other => other.SubscriptionID == subscription.SubscriptionID);
        if (index < 0) subscriptionList.Add(subscription);
        else subscriptionList[index] = subscription;
    }

    /// <summary>Returns how many additional times the player can complete a stage because of monthly cards.</summary>
    public int GetExtraPassCount(string stageID)
        => subscriptionList.Count(card => card.DaysLeft >= 1 && SubscriptionPreset.Instance.Find(card.SubscriptionID)?.GetExtraPass().Contains(stageID) == true);
}
