namespace Kelto.DormScene;

/// <summary>What the player is about to give.</summary>
public sealed class SendGiftUIEventArgs(int giftID) : EventArgs
{
    public readonly int GiftID = giftID;
}
