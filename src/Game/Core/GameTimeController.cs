namespace Kelto;

/// <summary>The clock of the server, which all time windows go by.</summary>
public sealed class GameTimeController : MonoInstance<GameTimeController>
{
    bool isOn;
    TimeSpan deltaTimeToServer;
    DateTime unFocusTime;
    double unFocusGameTime;

    static GameTimeController() => GameClock.Source = static () => Now;

    /// <summary>The server's time, or the device's while that is not known.</summary>
    public static DateTime Now => GetInstance()?.ServerTime ?? DateTime.Now;

    public DateTime ServerTime => isOn ? DateTime.Now + deltaTimeToServer : DateTime.Now;

    public void StartGameTimer(DateTime serverTime) => (deltaTimeToServer, isOn) = (serverTime - DateTime.Now, true);

    public void Release() => isOn = false;

    /// <summary>Keeps the time right when the device's clock was changed while the player was away.</summary>
    public void CheckDeltaTime(bool focus)
    {
        if (!isOn) return;
        if (!focus)
        {
            (unFocusTime, unFocusGameTime) = (DateTime.Now, Clock.RealTime);
            return;
        }
        var jump = TimeSpan.FromSeconds(Clock.RealTime - unFocusGameTime) - (DateTime.Now - unFocusTime);
        if (jump.Duration() > TimeSpan.FromSeconds(1)) deltaTimeToServer += jump;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Focus.Changed += CheckDeltaTime;
    }

    protected override void OnDestroyed() => Focus.Changed -= CheckDeltaTime;
}
