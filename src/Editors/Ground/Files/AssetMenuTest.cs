namespace RTE;

/// <summary>A record to try out storing with.</summary>
public sealed class AssetMenuTest : DataAsset
{
    public int id;
}
