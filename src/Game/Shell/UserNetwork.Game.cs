namespace Kelto;

public sealed partial class UserNetwork
{
    public PVPBattleExecutor PVPBattleExecutor => field ??= new(this);

    /// <summary>Ends the session and goes back to the title.</summary>
    public static void Relogin(Action? i_done = null)
    {
        SystemUI.GetInstance()?.HideBlackBackground();
        SystemUI.GetInstance()?.HideResourcesUI();
        TalkSingletonManager.Instance?.StopPlot();
        TutorialControlManager.Instance?.ShowManager.HideAll(null);
        ButtonFunctionTools.OpenLoginScene(i_done);
    }

    /// <summary>Who hears of what comes over the sockets.</summary>
    void RegisterExecutors()
    {
        WebSocketManager.Registry(new HomeExecutor(this));
        WebSocketManager.Registry(new RoomExecutor(this));
        WebSocketManager.Registry(PVPBattleExecutor);
        GlobalChatSocketManager.Registry(new GlobalChatExecutor(this));
    }
}
