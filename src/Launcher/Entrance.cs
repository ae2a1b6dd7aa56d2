using System.Diagnostics;
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>Goes from the start to the main screen like a player who never hesitates, and says how long she would have waited.</summary>
static class Entrance
{
    static DateTime since = Process.GetCurrentProcess().StartTime;

    public static async Task Take()
    {
        await Arrive("title", static () => Scenes.FindObject("m_loginButton") is not null);
        await InputFeed.Tap("m_loginButton");
        if (UserNetwork.GetInstance()!.AccountNetwork.GetAccountID() == 0) await InputFeed.Tap("m_userTermUIEnterBtn");
        since = DateTime.Now;
        await Arrive("main screen", static () => MainManager.GetInstance()?.IsInitDone == true);
    }

    static async Task Arrive(string place, Func<bool> isThere)
    {
        await MainThread.Until(isThere);
        // It has to be drawn, too.
        await MainThread.NextFrame();
        Console.WriteLine($"The {place} is there after {(DateTime.Now - since).TotalSeconds:0.0} s.");
    }
}
