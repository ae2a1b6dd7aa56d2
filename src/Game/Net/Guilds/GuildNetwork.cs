namespace Kelto.Networking;

public sealed class GuildNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Requests the address of the guild's realtime connection. Returns null after a failure, and shows no error.</summary>
    public Task<string?> JoinGuildRoom(Action<string>? action = null) => Request("guild/ConnectToPvP", null, action, handleError: _ => true);

    public Task<bool> BuildGuild(string guildName, string declaration, int kanban, GuildStatus status)
        => TryRequest<List<Guild>>("guild/buildguild", new BuildGuildMessage { GuildName = guildName, Declaration = declaration, Kanban = kanban, Status = status }, handleError: _ => true);
}
