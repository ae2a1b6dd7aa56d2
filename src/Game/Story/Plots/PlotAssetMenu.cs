namespace Kelto;

/// <summary>
/// One part of a story. Each line contains the indexes of the lines that can follow it. The story starts with the line that follows no other line.
/// </summary>
public sealed class PlotAssetMenu : DataAsset
{
    public int plotNumber;

    /// <summary>ID of the title text; 0 if there is no title.</summary>
    public int plotTitleID;

    public int[] relationCharacter = new int[5], characterFavorability = new int[5];
    public List<Pharagraphs> plotParagraphs = [];
    public Vector3 plotPosition, plotScale;
}
