using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Which draw the workshop is to open with.</summary>
public sealed class ForgingEventArgs(int _itemID, eGachaType _eGachaType) : EventArgs
{
    public readonly int itemID = _itemID;
    public readonly eGachaType eGachaType = _eGachaType;
}
