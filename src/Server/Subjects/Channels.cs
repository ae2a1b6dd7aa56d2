using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>
/// The realtime channel. What is said reaches everybody on the same channel. Matches and guilds have no rules yet, since nothing in the game
/// leads to them: whatever a player proposes is accepted.
/// </summary>
sealed class Channels(Accounts accounts)
{
    const int LongestFrame = 1 << 16;

    readonly ConcurrentDictionary<Guest, string> guests = [];

    public static void Register(Operations all) => all
        .Open("pvp/connectiontopvp", visitor => Records.Write(new { pvpURL = Address(visitor), token = "" }))
        .Open("pvp/ConnectionToGlobalChat", visitor => Records.Write(Address(visitor)))
        .Open("guild/ConnectToPvP", visitor => Records.Write(Address(visitor)))
        .Add<JObject>("guild/buildguild", (_, request) => new[] { request });

    static string Address(Visitor visitor) => $"ws://{visitor.Server.Authority}";

    /// <summary>Stays with a guest until she leaves. She shows the pass that she got when she logged in.</summary>
    public async Task Serve(HttpContext context)
    {
        var channel = context.Request.Path.Value ?? "";
        if (channel is not ("/PVP" or "/GlobalChat" or "/Guild") || accounts.PlayerWith(context.Request.Cookies[GameServer.SessionCookie] ?? "") is not { } player)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        using var guest = new Guest(socket);
        guests[guest] = channel;
        try
        {
            if (channel == "/PVP") await guest.Send(201, 0, new { RoomId = 1, Users = new[] { new { PlayerID = player.Look(own => own.Player.ID), IsOnline = true } } });
            while (await guest.Receive() is { } frame && await Answer(guest, channel, player, frame))
            {
            }
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            // She is gone without a word.
        }
        finally
        {
            guests.TryRemove(guest, out _);
        }
    }

    /// <summary>Returns whether the guest stays.</summary>
    async Task<bool> Answer(Guest guest, string channel, AccountFile player, JObject frame)
    {
        var (command, data) = ((int?)frame["CommandId"], frame["Data"] as JObject ?? []);
        switch (command)
        {
            case 3 or 4201: return false;
            case 1: return await Say(2);
            case 5101: return await Say(5201);
            case 1201: return await Reply(2101, player.Look(Opponent));
            case 2202: return await Reply(2102, new { canFall = true, nowBattleID = data["nowCharacterBattleID"], clickTargetBattleIDs = data["clickEnemyBattleID"], fallPosition = data["fallPosition"] });
            case 2203: return await Reply(2103, new { battleID = data["battleID"], isUseUlt = true });
            case 2204: return await Reply(2104, data);
            case 2205: return await Reply(2105, new { battleID = data["battleID"], isUseUlt = true });
            case 2206: return await Reply(2106, new { isReady = true });
            case 2207:
                data["isExcuted"] = true;
                return await Reply(2107, data);
            case 3000: return await Reply(3000, data);
            case 3200: return await Reply(3100, data);
            default: return true;
        }

        async Task<bool> Say(int push)
        {
            foreach (var (other, _) in guests.Where(other => other.Value == channel)) await other.Send(push, 0, frame["Data"]);
            return true;
        }

        async Task<bool> Reply(int reply, object answer)
        {
            await guest.Send(reply, (int?)frame["CallbackId"] ?? 0, answer);
            return true;
        }
    }

    /// <summary>The player's own first team is what she meets.</summary>
    static object Opponent(Account own)
    {
        var team = own.Members(own.Teams[0].GetMembers()).ToList();
        return new
        {
            battleMapName = "", teamIndex = 1, enemySabrelList = team, enemyCheerUpSkillIDs = own.Teams[0].CheerUpSkillIDs,
            enemySBsAccessories = team.Select(unit => unit.AccessoryArray.Where(own.Accessories.ContainsKey).Select(id => own.Accessories[id])), randomInfoArray = Array.Empty<object>(),
        };
    }

    sealed class Guest(WebSocket socket) : IDisposable
    {
        readonly SemaphoreSlim turn = new(1);

        public async Task Send(int command, int callback, object? data)
        {
            var text = Records.Write(new { CommandId = command, CallbackId = callback, Data = data });
            await turn.WaitAsync();
            try
            {
                if (socket.State == WebSocketState.Open) await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Binary, true, default);
            }
            finally
            {
                turn.Release();
            }
        }

        /// <summary>Null when she has left. What is no frame is passed over.</summary>
        public async Task<JObject?> Receive()
        {
            var buffer = new byte[LongestFrame];
            while (true)
            {
                var length = 0;
                ValueWebSocketReceiveResult part;
                do
                {
                    part = await socket.ReceiveAsync(buffer.AsMemory(length), default);
                    length += part.Count;
                    if (part.MessageType == WebSocketMessageType.Close || length == buffer.Length) return null;
                }
                while (!part.EndOfMessage);
                try
                {
                    return JObject.Parse(Encoding.UTF8.GetString(buffer, 0, length));
                }
                catch (JsonException)
                {
                }
            }
        }

        public void Dispose() => turn.Dispose();
    }
}
