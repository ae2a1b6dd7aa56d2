/*
 * Shows match data that WebSocketManager passes in, calling these methods by reflection with the
 * command's data converted to the parameter type.
 */
namespace Kelto.Networking;

/// <summary>Receives the list of players in a match, and the loading progress of the match.</summary>
public sealed class RoomExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    [ExecuteCommand(SBCommand.Room_RoomMessage)]
    public void Room_RoomMessage(RoomMessage room)
    {
        // Without the test screen, the message is dropped.
        if (Scenes.Find<PvpExample>() is not { } panel) return;
        panel.roomIdText.Value = $"Room Id:{room.RoomId}";
        panel.playerListText.Value = "Player List: \n" + string.Concat(room.Users.Select(user => $"Player Id:{user.PlayerID} {(user.IsOnline ? "Online" : "Offline")}\n"));
    }

    [ExecuteCommand(SBCommand.LoadingProgress)]
    public void TotalLoadingProgress(LoadingProgress? total)
    {
        // A command without data arrives as null and leaves the slider unchanged.
        if (total is not null) LoadUI.GetInstance()?.loadingPanel_FullScreen.SetSliderValue(total.progress);
    }
}
