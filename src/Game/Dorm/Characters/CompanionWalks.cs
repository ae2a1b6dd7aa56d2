using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class CompanionWalks : RoomWalks
{
    /// <summary>One of each temperament.</summary>
    static readonly int[] companions = [1, 2, 3, 5, 6];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-life"] = static visitor => Film(visitor, seconds: 300, every: 5),
        ["dorm-steps"] = static visitor => Film(visitor, seconds: 40, every: 0.5f),
    };

    /// <summary>Lets five live in the room on show.</summary>
    public static async Task MoveIn()
    {
        var units = UserNetwork.GetInstance()!.SabrelNetwork;
        foreach (var row in companions)
            if (units.SabrelDict.Values.All(unit => unit.PresetID != row)) units.AddSabrelToDict(new Sabrel { ID = 1000 + row, PresetID = row });
        DormManager.GetInstance()!.CurrentDorm.characterList = [.. companions.Select(row => units.SabrelDict.Values.First(unit => unit.PresetID == row).ID)];
        await DormManager.GetInstance()!.WelcomeResidents();
    }

    /// <summary>What goes on there, picture by picture.</summary>
    static async Task Film(Visitor visitor, float seconds, float every)
    {
        await DormWalks.Enter(visitor, isNight: false);
        const string folder = "artifacts/screens/dorm-life";
        Directory.CreateDirectory(folder);
        for (var moment = 0; moment * every < seconds; moment++)
        {
            visitor.SavePicture($"{folder}/{moment:000}.png");
            await MainThread.Delay(every);
        }
    }
}
