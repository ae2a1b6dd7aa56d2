namespace Kelto;

/// <summary>The way to every place of the game. Each room adds the operations that lead to it, in a file like "WorkshopPlace.cs".</summary>
public static class ButtonFunctionTools
{
    const string NotOpenYet = "此功能尚未開啟";

    /// <summary>Tells the player if there is no such place yet.</summary>
    public static bool IsOpen(string sceneName)
    {
        var isOpen = Scenes.Exists(sceneName);
        if (!isOpen) TellNotOpenYet();
        return isOpen;
    }

    /// <summary>Ends the run and begins a new one at the title.</summary>
    public static void OpenLoginScene(Action? i_done = null) => new Place("LoginScene") { HasShortcutMenu = false, EndsRun = true }.Open(i_done);

    public static void TellNotOpenYet() => GameManager.GetInstance()!.OpenSystemRemindUI(NotOpenYet);
}
