namespace Kelto.Networking;

/// <summary>The gifts for coming back every day.</summary>
public sealed class LoginBonusNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>The day for which the server was asked last.</summary>
    DateTime asked;

    /// <summary>Whether a day has begun since.</summary>
    public bool IsNewDay => GameDay.Of(GameTimeController.Now) != asked;

    /// <summary>How many days of this month are signed: none yet when it has just begun.</summary>
    public int DaysOfMonth => asked != default && asked.Month != GameDay.Of(GameTimeController.Now).Month ? 0 : userNetwork.Player.LoginDaysCount_Month;

    /// <summary>Takes today's gift, if that was not done yet.</summary>
    /// <param name="dataError">Runs when the server has no gifts for this month.</param>
    /// <param name="refused">Says whether it has dealt with another failure.</param>
    public Task<LoginBonusResponseMsg?> CheckLoginBonus(Action<LoginBonusResponseMsg>? action = null, Action? dataError = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<LoginBonusResponseMsg>("account/checkloginbonus", null, reply =>
        {
            asked = GameDay.Of(GameTimeController.Now);
            if (reply.newBonus) Take(reply.daysCount, reply.totalCount, reply);
            action?.Invoke(reply);
        }, error =>
        {
            if (error != SBErrorCode.LoginBonusPreset_Error) return refused?.Invoke(error) == true;
            asked = GameDay.Of(GameTimeController.Now);
            dataError?.Invoke();
            return true;
        }, takesChanges: false);

    /// <summary>Makes up for missed days.</summary>
    public Task<LoginBonusPurchaseResponse?> LoginBonusPurchase(int itemTimes, int crystalTimes, Action<LoginBonusPurchaseResponse>? action = null)
        => Ask<LoginBonusPurchaseResponse>("account/resignLoginBonus", new LoginBonusPurchaseRequest { ResignItemTimes = itemTimes, ResignCrystalTimes = crystalTimes }, reply =>
        {
            Take(reply.daysCount, reply.totalCount, reply);
            action?.Invoke(reply);
        }, SayWhy, takesChanges: false);

    void Take(int daysCount, int totalCount, SnapshotMessage reply)
    {
        userNetwork.Player.LoginDaysCount_Month = daysCount;
        userNetwork.Player.LoginDaysCount_Total = totalCount;
        userNetwork.SnapshotCatcher(reply.SnapshotList);
    }
}
