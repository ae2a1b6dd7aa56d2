/*
 * Each script enters the game, opens a reward screen with chosen contents and ends once an
 * expected object exists and loading is over. Get opens rewards and Meet opens units. Both then
 * leave the waiting to Watch.
 */
using Kelto;
using Kelto.Networking;

namespace Launcher;

sealed class RewardScripts : UiScripts
{
    /// <summary>
    /// Eight rewards take two rows on SpoilWall; won[4..7] picks indexes 4 to 6, three rewards, few
    /// enough for the secretary to appear beside them.
    /// </summary>
    static readonly List<Spoil> won =
    [
        new(SpoilType.Item, 8008, 5), new(SpoilType.Item, 4133, 2), new(SpoilType.Accessory, 4, 1), new(SpoilType.Item, 4112, 3), new(SpoilType.Currency, 20, 1420),
        new(SpoilType.Item, 1101, 2), new(SpoilType.Item, 3002, 3), new(SpoilType.Accessory, 18, 1),
    ];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["reward"] = visitor => Get(visitor, static () => won, SpoilUI.SpoilGetType.Drop),
        ["reward-few"] = visitor => Get(visitor, static () => won[4..7], SpoilUI.SpoilGetType.Drop),
        ["reward-many"] = visitor => Get(visitor, static () => [.. ItemsPreset.Instance.Datas.Take(50).Select(static (row, i) => new Spoil(SpoilType.Item, row.ID, i + 1))], SpoilUI.SpoilGetType.Item),
        ["new-unit"] = visitor => Meet(visitor, 11),
        ["new-unit-four"] = visitor => Meet(visitor, 1),
        ["new-unit-three"] = visitor => Meet(visitor, 4),
    };

    /// <summary>
    /// Takes a function, so that ItemsPreset.Instance is read only after InGame has completed.
    /// </summary>
    static async Task Get(Visitor visitor, Func<List<Spoil>> rewards, SpoilUI.SpoilGetType type)
    {
        await InGame(visitor);
        Dialogs.OpenSpoilUI(rewards(), null, type);
        await Watch(visitor, "Wall/Hint");
    }

    /// <summary>
    /// SpoilUI skips units that the player already owned, unless they come from the workshop.
    /// </summary>
    static async Task Meet(Visitor visitor, int unit)
    {
        await InGame(visitor);
        Dialogs.OpenSpoilUIOnlySabrel([new Sabrel { PresetID = unit }, new Sabrel { PresetID = 2 }], false, null);
        await Watch(visitor, "Words/Hint");
    }

    static async Task Watch(Visitor visitor, string end)
    {
        await MainThread.Until(() => Scenes.FindObject(end) is not null);
        await visitor.WaitUntilLoaded();
    }
}
