namespace Kelto;

/// <summary>Table of experience curves, which define how much experience each level needs. Each row contains the name of the file with the levels.</summary>
[LoadedAt(LoadTime.Login)]
public class ExpTypePreset : Preset<ExpTypePreset>
{
    public string ExpType = "", Icon = "";
    public int Rarity;

    /// <summary>Loads the table, then the files of all curves. The task ends when all of them are loaded.</summary>
    public override async Task InitializeAsync()
    {
        await base.InitializeAsync();
        await Task.WhenAll(Datas.Select(row => row.ExpType).Distinct().Select(ExpPreset.Instance.InitializeAsync));
    }

    /// <summary>Returns the experience needed for the next level. It is at least 1, because progress bars divide by it.</summary>
    public uint GetNeedExp(int ID, int lv) => Math.Max(1, Level(ID, lv)?.NeedExp ?? 0);

    /// <summary>Returns the progress within a level from 0 to 1. It is 1 at the last level.</summary>
    public float GetShare(int ID, int lv, uint exp) => Level(ID, lv + 1) is null ? 1 : (float)exp / GetNeedExp(ID, lv);

    /// <summary>Returns the total experience at the start of a level.</summary>
    public uint GetTotalExp(int ID, int lv) => Level(ID, lv)?.TotalExp ?? 0;

    ExpPreset? Level(int ID, int lv)
        => Find(ID) is { } row ? ExpPreset.Instance.ExpTypeData.GetValueOrDefault(row.ExpType)?.GetValueOrDefault(lv) : null;
}
