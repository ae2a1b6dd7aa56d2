namespace Kelto.MainScene;

/// <summary>Which accessory is to become stronger.</summary>
public sealed class AccessoryStrengthenUIEventArgs(long strengthenID) : EventArgs
{
    public readonly long StrengthenID = strengthenID;
}
