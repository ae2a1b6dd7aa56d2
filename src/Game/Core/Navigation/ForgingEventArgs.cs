using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>The draw with which the workshop opens.</summary>
public sealed class ForgingEventArgs(int _itemID, eGachaType _eGachaType) : EventArgs
{
    public readonly int itemID = _itemID;
    public readonly eGachaType eGachaType = _eGachaType;
}
