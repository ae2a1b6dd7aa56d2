namespace Kelto;

/// <summary>The stories, each a list of talks. <c>sbFavLevel</c> and <c>sbLevel</c> belong to <c>plotSB</c>, unit by unit.</summary>
[LoadedAt(LoadTime.Login)]
public class PlotPreset : Preset<PlotPreset>
{
    static readonly Dictionary<int, List<PlotPreset>> sbRelationPool = [];
    static readonly Dictionary<int, PlotPreset> talkRelationPool = [];
    static readonly Dictionary<PlotType, List<PlotPreset>> typePool = [];
    static readonly Dictionary<PlotType, Dictionary<int, List<PlotPreset>>> chapterPool = [];

    public string plotName = "";
    public PlotType plotType;

    /// <summary>"chapter-part"; empty for the last group of the collection.</summary>
    public string chapter = "", chapterName = "", plotIntroduction = "", plotIcon = "";
    public int[] plotChild = [];
    public int clearedStageID, openStageID;
    public int[] illustrationSB = [];
    public int exploreCompletion, clearedPlotID;
    public int[] plotSB = [], sbFavLevel = [], sbLevel = [];
    public int stageCount, dormDuration;

    /// <summary>Whether it tells how the player and a unit once met.</summary>
    public bool IsFirstMeeting => plotType == PlotType.Own && chapter.EndsWith("-0", StringComparison.Ordinal);

    public List<PlotPreset>? GetSBRelationPlotPresetList(int sbPresetID) => sbRelationPool.GetValueOrDefault(sbPresetID);

    public PlotPreset? GetTalkRelationPlotPreset(int talkID) => talkRelationPool.GetValueOrDefault(talkID);

    public List<PlotPreset>? GetPlotTypePresetList(PlotType type) => typePool.GetValueOrDefault(type);

    /// <summary>The stories of a type by the number of their chapter, -1 for those without.</summary>
    public Dictionary<int, List<PlotPreset>>? GetChapterDictionary(PlotType plotType) => chapterPool.GetValueOrDefault(plotType);

    protected override void BuildPool()
    {
        typePool.Group(Datas, row => row.plotType);
        sbRelationPool.Clear();
        talkRelationPool.Clear();
        chapterPool.Clear();
        foreach (var row in Datas)
        {
            foreach (var unit in row.plotSB) sbRelationPool.File(unit, row);
            foreach (var talk in row.plotChild) talkRelationPool.Add(talk, row);
            if (!chapterPool.TryGetValue(row.plotType, out var chapters)) chapterPool[row.plotType] = chapters = [];
            chapters.File(ChapterNumber(row.chapter), row);
        }
    }

    static int ChapterNumber(string chapter) => chapter.Split('-')[0] is { Length: > 0 } number ? Parser.ToInt(number) : -1;
}
