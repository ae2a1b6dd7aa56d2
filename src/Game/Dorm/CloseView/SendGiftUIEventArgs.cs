namespace Kelto.DormScene;

/// <summary>Gift for the quantity dialog.</summary>
public sealed class SendGiftUIEventArgs(int giftID) : EventArgs
{
    public readonly int GiftID = giftID;
}
