namespace Kelto.DormScene;

/// <summary>All rooms of the player.</summary>
public sealed class DormDataCollection
{
    /// <summary>How many rooms she can own.</summary>
    public int DormCountMax { get; set; }

    /// <summary>The one that opens first.</summary>
    public int DefaultDormID { get; set; }

    public List<DormData> DormList { get; set; } = [];
}
