namespace Kelto.Networking;

/// <summary>Requests for the rewards that the player receives for logging in each day.</summary>
public sealed class LoginBonusNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Game day on which the game last requested the daily reward.</summary>
    DateTime lastRequestDay;

    /// <summary>True if a new game day has begun since the last request for a daily reward.</summary>
    public bool IsNewDay => GameDay.Of(GameTimeController.Now) != lastRequestDay;

    /// <summary>Number of daily rewards that the player has claimed this month. It is 0 if the last request for a reward was in an earlier month.</summary>
    public int DaysOfMonth => lastRequestDay != default && lastRequestDay.Month != GameDay.Of(GameTimeController.Now).Month ? 0 : userNetwork.Player.LoginDaysCount_Month;

    /// <summary>Claims today's reward if the player has not claimed it yet.</summary>
    /// <param name="dataError">Called if the server has no rewards for this month.</param>
    /// <param name="handleError">Handler for all other errors. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<LoginBonusResponseMsg?> CheckLoginBonus(Action<LoginBonusResponseMsg>? action = null, Action? dataError = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<LoginBonusResponseMsg>("account/checkloginbonus", null, reply =>
        {
            lastRequestDay = GameDay.Of(GameTimeController.Now);
            if (reply.newBonus) ApplyResponse(reply.daysCount, reply.totalCount, reply);
            action?.Invoke(reply);
        }, error =>
        {
            if (error != SBErrorCode.LoginBonusPreset_Error) return handleError?.Invoke(error) == true;
            lastRequestDay = GameDay.Of(GameTimeController.Now);
            dataError?.Invoke();
            return true;
        }, appliesChanges: false);

    /// <summary>Claims the rewards of missed days. Returns null after a failure.</summary>
    /// <param name="itemTimes">Number of days that the player pays for with items.</param>
    /// <param name="crystalTimes">Number of days that the player pays for with crystals.</param>
    public Task<LoginBonusPurchaseResponse?> LoginBonusPurchase(int itemTimes, int crystalTimes, Action<LoginBonusPurchaseResponse>? action = null)
        => Request<LoginBonusPurchaseResponse>("account/resignLoginBonus", new LoginBonusPurchaseRequest { ResignItemTimes = itemTimes, ResignCrystalTimes = crystalTimes }, reply =>
        {
            ApplyResponse(reply.daysCount, reply.totalCount, reply);
            action?.Invoke(reply);
        }, ShowReason, appliesChanges: false);

    void ApplyResponse(int daysCount, int totalCount, SnapshotMessage reply)
    {
        userNetwork.Player.LoginDaysCount_Month = daysCount;
        userNetwork.Player.LoginDaysCount_Total = totalCount;
        userNetwork.SnapshotCatcher(reply.SnapshotList);
    }
}
