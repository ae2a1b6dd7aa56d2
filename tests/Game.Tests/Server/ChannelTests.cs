namespace Kelto.Tests;

public class ChannelTests
{
    static UserNetwork User => UserNetwork.GetInstance()!;

    [Fact]
    public void WhatIsSaidComesBackAndProposalsAreAnswered() => GameClient.Play(async game =>
    {
        await game.Start();
        var socket = new WebSocketManager();
        var listener = new Listener(User);
        socket.Registry(listener);
        Assert.True(await User.Login());
        var address = await User.PvpNetwork.ConnectionToGlobalChat();
        Assert.False(await socket.Connect(address + "/GlobalChat"), "without the session");
        socket.SetCookies(User.NetworkManager.cookies);
        Assert.True(await socket.Connect(address + "/GlobalChat"));

        socket.SendCommand(SBCommand.GlobalChat_Say, "霧好大");
        PVPAttackFallDataMessage? outcome = null;
        var attack = new PVPClickFallMessage { nowCharacterBattleID = 3, fallPosition = new(1, 2, 3) };
        socket.SendCommand<PVPAttackFallDataMessage>(SBCommand.CheckAttackFallData, attack, answer => outcome = answer);
        await game.Until(() =>
        {
            socket.DispatchCommand();
            return outcome is not null;
        });
        Assert.Equal(["霧好大"], listener.Lines);
        Assert.Equal((true, 3, new Vector3(1, 2, 3)), (outcome!.canFall, outcome.nowBattleID, outcome.fallPosition));
        socket.Close();
    });

    public sealed class Listener(UserNetwork hub) : BaseExecutor(hub)
    {
        public List<string> Lines { get; } = [];

        [ExecuteCommand(SBCommand.GlobalChat_PushSay)]
        public void Hear(string line) => Lines.Add(line);
    }
}
