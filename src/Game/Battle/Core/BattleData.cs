namespace Kelto.BattleScene;

/// <summary>Data that the menus pass to a battle: its waves, and the stories before and after it.</summary>
public sealed class BattleData
{
    readonly List<int> beforePlotIDList = [], afterPlotIDList = [];

    /// <summary>True after a victory. The main menu then opens with the music of the map, because the player continues there.</summary>
    public bool isReturnExploreUI { get; set; }

    /// <summary>The current wave; null before the battle begins.</summary>
    public BattleWave? currentBattleWave { get; set; }

    public BattleWave[] BattleWaves { get; private set; } = [];

    /// <summary>The stage of the battle; null if the battle does not belong to a stage.</summary>
    public StagePreset? Stage { get; private set; }

    /// <summary>Seed of the random numbers. Battles with the same seed give the same random results. Null selects a random seed.</summary>
    public int? Seed { get; set; }

    public int currentBattleID => currentBattleWave!.BattleID;

    /// <summary>Prepares the battle of a stage: its waves and its stories.</summary>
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

    /// <summary>Returns the first unfinished wave other than the current one; null if there is none.</summary>
    public BattleWave? GetNextUnfinishedBattleWave() => Array.Find(BattleWaves, wave => wave != currentBattleWave && !wave.isFinished);

    /// <summary>Returns the index of the current wave, counted from 0; -1 if there is no current wave.</summary>
    public int GetCurrentWaveIndex() => Array.IndexOf(BattleWaves, currentBattleWave);

    /// <summary>Sets the stories that are shown before the battle. An ID of 0 means no story.</summary>
    public void SetBeforePlotID(params int[]? ids) => Fill(beforePlotIDList, ids);

    /// <summary>Sets the stories that are shown after the battle. An ID of 0 means no story.</summary>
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
