using System.Text;
using Kelto.Networking;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Server;

namespace Kelto.Tests;

/// <summary>Sends requests to a server without the game.</summary>
/// <param name="device">ID of a device that has already logged in; null for a new device.</param>
sealed class ServerClient(Uri server, string? device = null) : IDisposable
{
    readonly HttpClient http = new()
    {
        DefaultRequestHeaders = { { "DEVICE-ID", device ?? Guid.NewGuid().ToString() }, { "Expect", "100-continue" } },
    };

    public void Dispose() => http.Dispose();

    /// <summary>Returns the response, or the HTTP status if it is not 200.</summary>
    public async Task<JToken> Send(string path, string json)
    {
        using var reply = await http.PostAsync(new Uri(server, path), new StringContent(json, Encoding.UTF8, "application/json"));
        return reply.IsSuccessStatusCode ? JObject.Parse(await reply.Content.ReadAsStringAsync()) : (int)reply.StatusCode;
    }

    /// <summary>Returns the error code that the game would receive.</summary>
    public async Task<SBErrorCode> Try(string path, object? request)
        => await Send(path, JsonConvert.SerializeObject(request)) is JObject reply ? (SBErrorCode)(int)reply["error"]! : SBErrorCode.Internal_Server_Error;

    public async Task<T> Ask<T>(string path, object? request = null)
    {
        var reply = await Send(path, JsonConvert.SerializeObject(request));
        Assert.True(reply is JObject && (int)reply["error"]! == 0, $"{path}: {reply}");
        return reply["data"]!.ToObject<T>()!;
    }

    public Task<LoginResponseMessage> LogIn(Networking.Account? account = null)
        => Ask<LoginResponseMessage>("account/login", new LoginMessage
        {
            AccountID = account?.ID ?? 0, Password = account?.Password, TransferCode = account?.TransferCode,
        });
}
