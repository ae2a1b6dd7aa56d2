namespace Kelto.MainScene;

/// <summary>Tells the strengthening screen which accessory the player wants to strengthen.</summary>
public sealed class AccessoryStrengthenUIEventArgs(long strengthenID) : EventArgs
{
    public readonly long StrengthenID = strengthenID;
}
