namespace Kelto.MainScene;

/// <summary>Names the accessory to strengthen.</summary>
public sealed class AccessoryStrengthenUIEventArgs(long strengthenID) : EventArgs
{
    public readonly long StrengthenID = strengthenID;
}
