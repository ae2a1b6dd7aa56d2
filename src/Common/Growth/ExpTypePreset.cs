namespace Kelto;

/// <summary>The experience curves. Each row names a curve, which is also the file of its levels.</summary>
[LoadedAt(LoadTime.Login)]
public class ExpTypePreset : Preset<ExpTypePreset>
{
    public string ExpType = "", Icon = "";
    public int Rarity;

    /// <summary>Ends when the curves are there too.</summary>
    public override async Task InitializeAsync()
    {
        await base.InitializeAsync();
        await Task.WhenAll(Datas.Select(row => row.ExpType).Distinct().Select(ExpPreset.Instance.InitializeAsync));
    }

    /// <summary>What it takes to pass a level. At least 1, since bars are drawn as a share of it.</summary>
    public uint GetNeedExp(int ID, int lv) => Math.Max(1, Level(ID, lv)?.NeedExp ?? 0);

    /// <summary>How much of a level there is; all of the last one, as nothing follows.</summary>
    public float GetShare(int ID, int lv, uint exp) => Level(ID, lv + 1) is null ? 1 : (float)exp / GetNeedExp(ID, lv);

    /// <summary>All the experience up to a level.</summary>
    public uint GetTotalExp(int ID, int lv) => Level(ID, lv)?.TotalExp ?? 0;

    ExpPreset? Level(int ID, int lv)
        => Find(ID) is { } row ? ExpPreset.Instance.ExpTypeData.GetValueOrDefault(row.ExpType)?.GetValueOrDefault(lv) : null;
}
