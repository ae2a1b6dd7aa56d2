using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Tells the workshop which offer of random units or accessories it displays first.</summary>
public sealed class ForgingEventArgs(int _itemID, eGachaType _eGachaType) : EventArgs
{
    public readonly int itemID = _itemID;
    public readonly eGachaType eGachaType = _eGachaType;
}
