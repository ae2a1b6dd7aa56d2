namespace Server;

// What older versions have kept in another way.
public sealed partial class Account
{
    /// <summary>The last of the days whose bonus she has got, from when the others were only counted.</summary>
    public DateTime BonusDay;

    internal void TakeOverFormer()
    {
        // Stacks once had the number of their kind, which another stack may get by now.
        foreach (var (kind, stack) in Items)
            if (stack.ID == kind) stack.ID = NewID();
        for (var before = 0; BonusDay != default && before < Math.Min(Player.LoginDaysCount_Month, BonusDay.Day); before++)
            BonusDays.Add(BonusDay.AddDays(-before));
        BonusDay = default;

        // The first battle after the lessons and the last one of its road once had each other's number. One gets to the last by way of the first.
        const int first = 116, last = 107;
        if (!Stages.ContainsKey(last) || IsCleared(first)) return;
        Stages = Stages.Values.ToDictionary(static stage => stage.PresetID = Exchange(stage.PresetID));
        TeamLogs = TeamLogs.Values.ToDictionary(static log => log.StageID = Exchange(log.StageID));

        static int Exchange(int stage) => stage switch { first => last, last => first, _ => stage };
    }
}
