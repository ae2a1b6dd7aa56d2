namespace Kelto.BattleScene;

/// <summary>What goes from the menus into a battle and back: its waves, and the stories before and after it.</summary>
public sealed class BattleData
{
    readonly List<int> beforePlotIDList = [], afterPlotIDList = [];

    /// <summary>The player has won and goes on from the map.</summary>
    public bool isReturnExploreUI { get; set; }

    /// <summary>The one that is fought; null before there is a battle.</summary>
    public BattleWave? currentBattleWave { get; set; }

    public BattleWave[] BattleWaves { get; private set; } = [];

    /// <summary>Null for a battle that belongs to none.</summary>
    public StagePreset? Stage { get; private set; }

    /// <summary>Lets the dice fall the same way every time.</summary>
    public int? Seed { get; set; }

    public int currentBattleID => currentBattleWave!.BattleID;

    /// <summary>Prepares the battle of a stage.</summary>
    public void Begin(StagePreset stage)
    {
        SetBattleWaves(stage.BattlefieldID);
        Stage = stage;
        currentBattleWave = GetFirstUnfinishedBattleWave();
        var first = BattlefieldPreset.Instance.Find(currentBattleWave?.BattleID ?? 0);
        SetBeforePlotID(first?.beforeBattleTalkID ?? 0);
        SetAfterPlotID(first?.afterBattleTalkID ?? 0);
    }

    public void SetBattleWaves(int[] battleIDs) => (BattleWaves, Stage) = (Array.ConvertAll(battleIDs, static id => new BattleWave(id)), null);

    public BattleWave? GetFirstUnfinishedBattleWave() => Array.Find(BattleWaves, static wave => !wave.isFinished);

    /// <summary>The one after the current one, whether or not that has been decided.</summary>
    public BattleWave? GetNextUnfinishedBattleWave() => Array.Find(BattleWaves, wave => wave != currentBattleWave && !wave.isFinished);

    /// <summary>-1 where there is no current one.</summary>
    public int GetCurrentWaveIndex() => Array.IndexOf(BattleWaves, currentBattleWave);

    /// <summary>0 is no story.</summary>
    public void SetBeforePlotID(params int[]? ids) => Fill(beforePlotIDList, ids);

    /// <inheritdoc cref="SetBeforePlotID"/>
    public void SetAfterPlotID(params int[]? ids) => Fill(afterPlotIDList, ids);

    public List<int> GetBeforePlotIDs() => [.. beforePlotIDList];

    public List<int> GetAfterPlotIDs() => [.. afterPlotIDList];

    public void ClearPlot()
    {
        beforePlotIDList.Clear();
        afterPlotIDList.Clear();
    }

    public void ClearData()
    {
        (currentBattleWave, isReturnExploreUI) = (null, false);
        ClearPlot();
    }

    static void Fill(List<int> list, int[]? ids)
    {
        list.Clear();
        list.AddRange((ids ?? []).Where(static id => id > 0));
    }
}
