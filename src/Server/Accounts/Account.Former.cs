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
    }
}
