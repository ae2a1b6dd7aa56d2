namespace Kelto;

/// <summary>The clock of the server, which all time windows go by.</summary>
public sealed class GameTimeController : MonoInstance<GameTimeController>
{
    bool isOn;
    TimeSpan deltaTimeToServer;
    DateTime today;

    static GameTimeController() => GameClock.Source = static () => Now;

    /// <summary>The server's time, or the device's while that is not known.</summary>
    public static DateTime Now => GetInstance()?.ServerTime ?? DateTime.Now;

    public DateTime ServerTime => isOn ? DateTime.Now + deltaTimeToServer : DateTime.Now;

    public void StartGameTimer(DateTime serverTime) => (deltaTimeToServer, isOn) = (serverTime - DateTime.Now, true);

    public void Release() => isOn = false;

    /// <summary>Without an answer the time goes on as before: the next thing that the player does will tell her why.</summary>
    public void RefreshServerTime() => UserNetwork.GetInstance()?.AccountNetwork.GetServerTime(StartGameTimer, static _ => true);

    /// <summary>The device may have slept while the player was away, or its clock been set.</summary>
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
