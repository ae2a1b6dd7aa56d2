namespace Kelto.DormScene;

/// <summary>Tells the quantity dialog which gift it shows.</summary>
public sealed class SendGiftUIEventArgs(int giftID) : EventArgs
{
    public readonly int GiftID = giftID;
}
