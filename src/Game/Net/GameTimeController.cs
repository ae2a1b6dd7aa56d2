namespace Kelto;

/// <summary>The clock of the server. All time limits depend on it.</summary>
public sealed class GameTimeController : MonoInstance<GameTimeController>
{
    bool isOn;
    TimeSpan deltaTimeToServer;
    DateTime today;

    static GameTimeController() => GameClock.Source = static () => Now;

    /// <summary>Current time of the server. Before the login, the time of the device.</summary>
    public static DateTime Now => GetInstance()?.ServerTime ?? DateTime.Now;

    public DateTime ServerTime => isOn ? DateTime.Now + deltaTimeToServer : DateTime.Now;

    public void StartGameTimer(DateTime serverTime) => (deltaTimeToServer, isOn) = (serverTime - DateTime.Now, true);

    public void Release() => isOn = false;

    /// <summary>Asks the server for its time. After a failure, the clock continues as before.</summary>
    public void RefreshServerTime() => UserNetwork.GetInstance()?.AccountNetwork.GetServerTime(StartGameTimer, static _ => true);

    /// <summary>Updates the clock when the player returns to the window, because the device may have slept, or its clock may have been changed.</summary>
    public void CheckDeltaTime(bool focus)
    {
        if (focus && isOn) RefreshServerTime();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Focus.Changed += CheckDeltaTime;
    }

    protected override void OnUpdate()
    {
        if (GameDay.Of(ServerTime) == today) return;
        today = GameDay.Of(ServerTime);
        DatedTables.Refresh().Forget();
    }

    protected override void OnDestroyed()
    {
        Focus.Changed -= CheckDeltaTime;
        base.OnDestroyed();
    }
}
