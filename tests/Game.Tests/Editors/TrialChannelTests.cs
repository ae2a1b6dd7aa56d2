/*
 * Connects the chat, PvP and guild test scenes to one server, exchanges messages, then stops the
 * server and checks that each of them shows the loss. The scenes are added over the main screen
 * and stay loaded together, so one stop hits three open connections. Results arrive over the
 * network, so the test waits for texts to appear instead of reading them at once.
 */
using Kelto.Editors;
using Kelto.MainScene;

namespace Kelto.Tests;

public class TrialChannelTests
{
    [Fact]
    public void ChannelsReportLostServer() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        foreach (var scene in (string[])["ChatTest", "PvpTest", "GuildTest"])
        {
            await Scenes.Open(scene, SceneMode.Add);
        }
        await game.Frames(2);
        var (chat, pvp, guild) = (Scenes.Find<ChatBoxExample>()!, Scenes.Find<PvpExample>()!, Scenes.Find<GuildConnectTest>()!);

        chat.ButtonConnectToChatServer();
        await game.Until(() => chat.chatText.Value == "Welcome to chat room\n");
        // Sent before joining a room, so the answer is the request to join first.
        Say(new string('a', 5000));
        await game.Until(() => chat.chatText.Value.EndsWith("請先加入聊天室。\n"));
        chat.ButtonJoinChatRoom();
        // The chat removes old lines when its text is too long, but always whole lines.
        for (var i = 0; i < 5; i++) Say($"{i}" + new string('a', 3000));
        await game.Until(() => chat.chatText.Value.Contains(": 4a"));
        // Five lines of 3001 characters make more than 15000, so a length within this range means
        // that old lines were removed.
        Assert.InRange(chat.chatText.Value.Length, 8000, 8192 + 4000);
        // Starting with the sender's code shows that the cut fell between two lines and not within
        // a row of letters.
        Assert.StartsWith($"{User.AccountNetwork.GetPlayerCode()}: ", chat.chatText.Value);

        pvp.TestButton();
        await game.Until(() => pvp.playerListText.Value.Contains("Online") && pvp.buttonText.Value == "pvp disconnection");
        pvp.inputMsg.Value = "準備好了";
        pvp.ButtonSendChatMessage();
        pvp.chatInputMsg.Value = "霧好大";
        // The second message waits for the notice of the connection. The two inputs end up in
        // separate boxes.
        await game.Until(() => pvp.chatBoxText.Value.Contains("連上了"));
        pvp.ButtonSendChatMessage2();
        await game.Until(() => pvp.boxText.Value == "PVP Message\n準備好了\n" && pvp.chatBoxText.Value.EndsWith("霧好大\n"));
        guild.ConnectToGuild();
        await game.Until(() => guild.state.Value == "已連上公會頻道");
        guild.OpenGuild();
        await game.Tap("TopLeftUI/Return");
        await game.Until(static () => MainManager.GetInstance() is { } menus && menus.IsNowShowUI(menus.mainUIControl));

        await game.StopServer();
        await game.Until(() => chat.chatText.Value.EndsWith("Connection close\n") && pvp.buttonText.Value == "pvp connection" && guild.state.Value == "沒有連線");
        // With the server gone, a new attempt must end in a visible error.
        chat.ButtonConnectToChatServer();
        pvp.TestButton();
        await game.Until(() => chat.chatText.Value.Contains("Error: ") && pvp.boxText.Value.Contains("沒有連上"));

        void Say(string line)
        {
            chat.chatInput.Value = line;
            chat.ButtonSendChatMessage();
        }
    });
}
