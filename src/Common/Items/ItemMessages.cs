namespace Kelto.Networking;

public class OpenGiftPackageMessage
{
    public int presetID, quantity;

    /// <summary>The row that the player has chosen from the package; 0 where there is no choice.</summary>
    public int order;
}

public class OpenGiftPackageResponseMessage : SnapshotMessage
{
    public List<Spoil> receivedGifts = [];
}

public class UseItemMessage
{
    public long presetID;
}

public class AddItemMessage
{
    public int[] presetIDs = [], quantity = [];
}
