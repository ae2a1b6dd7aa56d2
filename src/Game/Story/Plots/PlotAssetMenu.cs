namespace Kelto;

/// <summary>A scene of a story: its lines, each a node that leads on to others. The one to which nothing leads is the first.</summary>
public sealed class PlotAssetMenu : DataAsset
{
    public int plotNumber;

    /// <summary>The text of its title; 0 for none.</summary>
    public int plotTitleID;

    public int[] relationCharacter = new int[5], characterFavorability = new int[5];
    public List<Pharagraphs> plotParagraphs = [];
    public Vector3 plotPosition, plotScale;
}
