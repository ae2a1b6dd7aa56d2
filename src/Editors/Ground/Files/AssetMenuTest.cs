namespace RTE;

/// <summary>Data asset for tests of saving and loading.</summary>
public sealed class AssetMenuTest : DataAsset
{
    public int id;
}
