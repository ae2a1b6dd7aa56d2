/*
 * Each way enters the game, opens a reward screen and then waits for a fixed time while it plays.
 * If the environment variable STRIP is set, the way named reward first hands its comma-separated
 * moments to Strip, which saves a picture at each. The fixed wait starts only after the last
 * picture.
 */
using Kelto;
using Kelto.Networking;

namespace Launcher;

sealed class RewardWalks : RoomWalks
{
    static readonly List<Spoil> won =
    [
        new(SpoilType.Item, 8008, 5), new(SpoilType.Item, 4133, 2), new(SpoilType.Accessory, 4, 1), new(SpoilType.Item, 4112, 3), new(SpoilType.Currency, 20, 1420),
        new(SpoilType.Item, 1101, 2), new(SpoilType.Item, 3002, 3), new(SpoilType.Accessory, 18, 1),
    ];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["reward"] = async visitor =>
        {
            await InGame(visitor);
            SystemUI.GetInstance()!.OpenSpoilUI(won, null, SpoilUI.SpoilGetType.Drop);
            if (Environment.GetEnvironmentVariable("STRIP") is { } strip) await Strip(visitor, [.. strip.Split(',').Select(float.Parse)]);
            await MainThread.Delay(4);
        },
        ["reward-many"] = async visitor =>
        {
            await InGame(visitor);
            // The quantity stays between 1 and 90 for positive IDs: 8008 gives 88 + 1 = 89.
            SystemUI.GetInstance()!.OpenSpoilUI([.. ItemsPreset.Instance.Datas.Take(50).Select(static row => new Spoil(SpoilType.Item, row.ID, row.ID % 90 + 1))], null, SpoilUI.SpoilGetType.Item);
            await MainThread.Delay(8);
        },
    };

    /// <summary>
    /// Moments count from the appearance of the presentation, so the time before it is left out.
    /// List them in ascending order, because a moment that has already passed is pictured at once:
    /// 2,1 saves 1.00.png right after 2.00.png.
    /// </summary>
    static async Task Strip(Visitor visitor, float[] moments)
    {
        await MainThread.Until(static () => Scenes.FindObject("Garden") is not null || Scenes.Find<SpoilWall>() is not null || Scenes.FindObject("NewUnit(Clone)") is not null);
        var start = Clock.Time;
        foreach (var moment in moments)
        {
            await MainThread.Until(() => Clock.Time - start >= moment);
            visitor.SavePicture($"/tmp/rewards-strip/{moment:0.00}.png");
        }
    }
}
