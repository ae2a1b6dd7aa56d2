namespace Kelto.Networking;

public class OpenGiftPackageMessage
{
    public int presetID, quantity;

    /// <summary>ID of the content that the player has selected from the package; 0 if there is no choice.</summary>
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
