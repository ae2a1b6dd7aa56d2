/*
 * Sends chat messages between the running game and a second socket that joins the global chat as
 * another listener. The game types through its real input field, while the second socket sends its
 * command directly. Lines reads the visible bubbles in order, so the comparisons also reveal
 * duplicates and wrong order.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class ChatTests
{
    [Fact]
    public void MessageReachesOtherPlayersAndAppearsOnceForSender() => GameClient.Play(async game =>
    {
        await game.Start();
        Assert.True(await User.Login());
        var other = new WebSocketManager();
        // The second connection reuses the cookies of the login, so it needs no account of its
        // own.
        other.SetCookies(User.NetworkManager.cookies);
        Assert.True(await other.Connect(await User.PvpNetwork.ConnectionToGlobalChat() + "/GlobalChat"));
        await game.Open("Chat");
        await game.Until(() => User.GlobalChatSocketManager.IsConnected);
        await game.Tap("Panel/Switch");
        await game.Tap("Channels/世界");
        await game.Tap("Field/Input");
        await game.Type("霧好大");
        await game.Tap("Field/Enter");
        await game.Frames(10);
        other.SendCommand(SBCommand.GlobalChat_Say, "霧散了");
        await game.Until(() => Lines().Contains("霧散了"));
        // The sender's own message must not appear a second time when the server passes it on.
        Assert.Equal(["霧好大", "霧散了"], Lines());

        // Without a connection, the message appears only on the player's own screen.
        User.GlobalChatSocketManager.Close();
        await game.Until(() => !User.GlobalChatSocketManager.IsConnected);
        await game.Tap("Field/Input");
        await game.Type("有人嗎");
        await game.Tap("Field/Enter");
        Assert.Equal(3, Lines().Length);
        await game.Tap("Channels/公告");
        // The channel 公告 is only for reading, so it has no input field.
        Assert.Null(Scenes.FindObject("Field/Input"));

        static string[] Lines()
            => [.. Scenes.Find<ChatUI>()!.list.Content.Children.Select(static bubble => bubble.Object.Child("Message/Text")!.Get<Text>()!.Value)];
    });
}
