namespace Kelto;

/// <summary>Table of stories. Each consists of several parts. <c>sbFavLevel</c> and <c>sbLevel</c> contain one value for each unit in <c>plotSB</c>.</summary>
[LoadedAt(LoadTime.Login)]
public class PlotPreset : Preset<PlotPreset>
{
    static readonly Dictionary<int, List<PlotPreset>> sbRelationPool = [];
    static readonly Dictionary<int, PlotPreset> talkRelationPool = [];
    static readonly Dictionary<PlotType, List<PlotPreset>> typePool = [];
    static readonly Dictionary<PlotType, Dictionary<int, List<PlotPreset>>> chapterPool = [];

    public string plotName = "";
    public PlotType plotType;

    /// <summary>Number of the story as "chapter-part", such as "3-1". Empty for stories in the last group of the collection.</summary>
    public string chapter = "", chapterName = "", plotIntroduction = "", plotIcon = "";
    public int[] plotChild = [];
    public int clearedStageID, openStageID;
    public int[] illustrationSB = [];
    public int exploreCompletion, clearedPlotID;
    public int[] plotSB = [], sbFavLevel = [], sbLevel = [];
    public int stageCount, dormDuration;

    /// <summary>True for the story of the player's first meeting with a unit.</summary>
    public bool IsFirstMeeting => plotType == PlotType.Own && chapter.EndsWith("-0", StringComparison.Ordinal);

    public List<PlotPreset>? GetSBRelationPlotPresetList(int sbPresetID) => sbRelationPool.GetValueOrDefault(sbPresetID);

    public PlotPreset? GetTalkRelationPlotPreset(int talkID) => talkRelationPool.GetValueOrDefault(talkID);

    public List<PlotPreset>? GetPlotTypePresetList(PlotType type) => typePool.GetValueOrDefault(type);

    /// <summary>Returns the stories of a type by chapter number; -1 for those without a chapter. Null if there are no stories of this type.</summary>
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
