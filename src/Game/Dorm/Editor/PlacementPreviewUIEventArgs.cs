namespace Kelto.DormScene;

/// <summary>Tells the purchase preview which shop item it shows.</summary>
public sealed class PlacementPreviewUIEventArgs(int shopPresetID) : EventArgs
{
    public readonly int shopPresetID = shopPresetID;
}
