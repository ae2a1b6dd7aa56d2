using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>
/// Realtime channels. Messages reach everybody on the same channel. Matches and guilds have no rules yet, because players cannot reach them: the server accepts
/// everything that a player sends. There is also a plain chat, which answers with lines of text.
/// </summary>
sealed class Channels(Accounts accounts)
{
    const string PlainChat = "/Chat";

    static readonly TimeSpan closeTimeout = TimeSpan.FromSeconds(5);

    readonly ConcurrentDictionary<Connection, string> connections = [];

    public static void Register(Operations all) => all
        .AddWithoutLogin("pvp/connectiontopvp", caller => Records.Write(new PvpConnectionData { pvpURL = $"ws://{Host(caller)}" }))
        .AddWithoutLogin("pvp/ConnectionToGlobalChat", caller => Records.Write($"ws://{Host(caller)}"))
        .AddWithoutLogin("guild/ConnectToPvP", caller => Records.Write(Host(caller)))
        .Add<BuildGuildMessage>("guild/buildguild", (_, request) => new List<Guild>
        {
            new()
            {
                GuildID = 1, Name = request.GuildName, Kanban = request.Kanban, Level = 1, Population = 1,
                Declaration = request.Declaration, Status = request.Status,
            },
        });

    /// <summary>Returns the address of the server without its scheme. The client adds the name of a channel.</summary>
    static string Host(RequestContext caller) => $"{caller.Server.Authority}{caller.Server.AbsolutePath.TrimEnd('/')}";

    /// <summary>Handles a connection until it is closed. The session cookie of the login identifies the player.</summary>
    public async Task Serve(HttpContext context)
    {
        var channel = context.Request.Path.Value ?? "";
        var cookie = context.Request.Cookies[GameServer.SessionCookie] ?? "";
        if (channel is not ("/PVP" or "/GlobalChat" or "/Guild" or PlainChat) || accounts.PlayerOfSession(cookie) is not { } player)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        using var connection = new Connection(await context.WebSockets.AcceptWebSocketAsync());
        var delivery = connection.SendQueued();
        try
        {
            await (channel == PlainChat ? Chat(connection, player) : Play(connection, channel, player));
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            // The client has lost the connection. This is handled like a normal end of the connection.
        }
        finally
        {
            connections.TryRemove(connection, out _);
            connection.CloseQueue();
            await Task.WhenAny(delivery, Task.Delay(closeTimeout));
        }
    }

    async Task Play(Connection connection, string channel, AccountFile player)
    {
        connections[connection] = channel;
        if (channel == "/PVP")
            connection.Send(SBCommand.Room_RoomMessage, new RoomMessage
            {
                RoomId = 1, Users = [new UserMessage { PlayerID = player.Read(account => account.Player.ID), IsOnline = true }],
            });
        while (await connection.Receive<WebSocketCommand<JToken>>() is { } received && (SBCommand)received.CommandId is not (SBCommand.ChatLeave or SBCommand.LeaveGuild))
            HandleCommand(connection, channel, player, received);
    }

    /// <summary>Sends messages to everybody who has joined the plain chat, with the player's code as the sender.</summary>
    async Task Chat(Connection connection, AccountFile player)
    {
        var name = player.Read(account => account.Player.PlayerCode);
        while (await connection.Receive<ChatMessage>() is { } message)
        {
            if (message.command == 0) connections[connection] = PlainChat;
            var line = !connections.ContainsKey(connection) ? "請先加入聊天室。" : message.command == 0 ? $"{name} 加入了聊天室" : $"{name}: {message.msg}";
            foreach (var other in connections.Where(static other => other.Value == PlainChat).Select(static other => other.Key).Union([connection]))
                other.Send(line);
        }
    }

    void HandleCommand(Connection connection, string channel, AccountFile player, WebSocketCommand<JToken> received)
    {
        switch ((SBCommand)received.CommandId)
        {
            case SBCommand.ChatSay:
                Say(SBCommand.ChatDisplay);
                break;
            case SBCommand.GlobalChat_Say:
                Say(SBCommand.GlobalChat_PushSay);
                break;
            case var question when HandleCommand(question, received.Data, player) is { } answer:
                connection.Send(answer.Command, answer.Data, received.CallbackId);
                break;
        }

        void Say(SBCommand push)
        {
            foreach (var (other, _) in connections.Where(other => other.Value == channel)) other.Send(push, received.Data);
        }
    }

    static (SBCommand Command, object Data)? HandleCommand(SBCommand question, JToken? data, AccountFile player)
    {
        switch (question)
        {
            case SBCommand.AskBattleStart:
                return (SBCommand.BattleStart, player.Read(Opponent));
            case SBCommand.CheckAttackFallData:
                var attack = Read<PVPClickFallMessage>();
                return (SBCommand.UpdateClickFallData, new PVPAttackFallDataMessage
                {
                    canFall = true, nowBattleID = attack.nowCharacterBattleID, clickTargetBattleIDs = attack.clickEnemyBattleID,
                    fallPosition = attack.fallPosition,
                });
            case SBCommand.CheckReserveUltimateSkill:
                return (SBCommand.ReserveUltimateSkill, AcceptUltimateSkill());
            case SBCommand.CheckUseUltimateSkill:
                return (SBCommand.UseUltimateSkill, AcceptUltimateSkill());
            case SBCommand.CheckPassStandby:
                var passed = Read<PVPPassStandbyRequest>();
                return (SBCommand.PassStandby, new PVPPassStandbyResponse { battleID = passed.battleID, team = passed.team });
            case SBCommand.CheckPlayerIsReady:
                return (SBCommand.EveryoneIsReady, new PVPEveryoneIsReady { isReady = true });
            case SBCommand.CheckCheerUpSkill:
                var cheer = Read<PVPCheerUpSkillMessage>();
                cheer.isExcuted = true;
                return (SBCommand.CheerUpSkillResponse, cheer);
            case SBCommand.LoadingProgress:
                return (SBCommand.LoadingProgress, Read<LoadingProgress>());
            case SBCommand.GMCommandRequest:
                return (SBCommand.GMCommandResponse, Read<PVPGMCommandMessage>());
            default:
                return null;
        }

        PVPUltimateSkillResponse AcceptUltimateSkill() => new() { battleID = Read<PVPUltimateSkillRequest>().battleID, isUseUlt = true };

        T Read<T>() where T : new() => data is JObject record ? record.ToObject<T>(WireFormat.Reader)! : new T();
    }

    /// <summary>Returns the opponent of a match. This is always the player's own first team, because matches have no rules yet.</summary>
    static PVPBattleStartMessage Opponent(Account account)
    {
        var team = account.Members(account.Teams[0].GetMembers()).ToArray();
        return new PVPBattleStartMessage
        {
            teamIndex = PVPTeamIndex.Team1, enemySabrelList = team, enemyCheerUpSkillIDs = account.Teams[0].CheerUpSkillIDs,
            enemySBsAccessories = Array.ConvertAll(team, unit => account.Accessories.Values.Where(accessory => accessory.SabrelID == unit.ID).ToList()),
        };
    }

    sealed class Connection(WebSocket socket) : IDisposable
    {
        const int LongestFrame = 1 << 16, MostWaiting = 200;

        readonly Channel<byte[]> outbox = Channel.CreateBounded<byte[]>(MostWaiting);

        public void Dispose() => socket.Dispose();

        /// <param name="callback">ID of the request that this message answers; 0 for none.</param>
        public void Send(SBCommand command, object? data, int callback = 0)
            => Send(Records.Write(new WebSocketCommand<object> { CommandId = (int)command, CallbackId = callback, Data = data }));

        /// <summary>Queues a message. The connection is closed if the client does not read its messages.</summary>
        public void Send(string text)
        {
            if (!outbox.Writer.TryWrite(Encoding.UTF8.GetBytes(text))) socket.Abort();
        }

        /// <summary>Sends the queued messages until the connection is closed.</summary>
        public async Task SendQueued()
        {
            try
            {
                await foreach (var frame in outbox.Reader.ReadAllAsync())
                    await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, default);
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
            }
            catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
            {
                // The connection was lost while messages were being sent. End it for the receiving side, too.
                socket.Abort();
            }
        }

        public void CloseQueue() => outbox.Writer.TryComplete();

        /// <summary>
        /// Returns the next message. Messages with invalid JSON are skipped. The result is null if the connection was closed or a message is too long.
        /// </summary>
        public async Task<T?> Receive<T>() where T : class
        {
            var frame = new byte[LongestFrame];
            for (var length = 0; length < frame.Length;)
            {
                var part = await socket.ReceiveAsync(frame.AsMemory(length), default);
                if (part.MessageType == WebSocketMessageType.Close) return null;
                length += part.Count;
                if (!part.EndOfMessage) continue;
                try
                {
                    if (JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(frame, 0, length)) is { } received)
                        return received;
                }
                catch (JsonException)
                {
                }
                length = 0;
            }
            return null;
        }
    }
}
