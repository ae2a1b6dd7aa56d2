using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Newtonsoft.Json;

namespace Server;

/// <summary>The built-in game server. It runs in the process of the game, answers requests and delivers the content.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const string ContentPath = "/content/", DeviceHeader = "DEVICE-ID", LastResponseHeader = "LAST-NEWS";
    const int MaxRequestBytes = 1 << 20;

    /// <summary>Name of the cookie that identifies a player on the realtime channels.</summary>
    internal const string SessionCookie = "IID";

    /// <summary>
    /// Beginning of all paths, with a new secret for each start. Every program and web page on this computer can reach the server, but only the client knows the
    /// secret.
    /// </summary>
    readonly PathString secretPath = "/" + Secret.New();

    readonly WebApplication app;
    readonly Operations operations;
    readonly Accounts accounts;
    readonly Channels channels;
    readonly string contentFolder;
    readonly TimeProvider clock;
    Tables tables;
    int activeRequests;

    GameServer(Operations operations, string accountFolder, string contentFolder, TimeProvider clock, bool hasTutorial)
    {
        this.operations = operations;
        this.contentFolder = contentFolder;
        this.clock = clock;
        Log.HideSecret(secretPath);
        accounts = new Accounts(accountFolder, hasTutorial);
        channels = new Channels(accounts);
        tables = new Tables(contentFolder, Now);

        // The empty builder starts faster, because it has no features for public servers.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Listen(IPAddress.Loopback, 0);
            options.Limits.MaxRequestBodySize = MaxRequestBytes;
        });
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        app = builder.Build();
        app.UseWebSockets();
        app.Run(async context =>
        {
            Interlocked.Increment(ref activeRequests);
            try
            {
                await HandleRequest(context);
            }
            finally
            {
                Interlocked.Decrement(ref activeRequests);
            }
        });
    }

    /// <summary>Address of the server. The path of an operation is appended to it.</summary>
    public Uri Address { get; private set; } = null!;

    public Uri ContentAddress => new(Address, ContentPath[1..]);

    /// <summary>Current time without a time zone, as in the tables and on the client.</summary>
    DateTime Now => DateTime.SpecifyKind(clock.GetLocalNow().DateTime, DateTimeKind.Unspecified);

    /// <summary>Starts the server. Can be called from any thread.</summary>
    /// <param name="hasTutorial">True if new players begin with the tutorial; false if they have already finished it.</param>
    public static async Task<GameServer> Start(
        Operations operations, string accountFolder, string contentFolder, TimeProvider? clock = null, bool hasTutorial = false)
    {
        var server = new GameServer(operations, accountFolder, contentFolder, clock ?? new TaipeiClock(), hasTutorial);
        await server.app.StartAsync();
        server.Address = new Uri($"{server.app.Urls.First()}{server.secretPath}/");
        _ = Task.Run(server.WarmUp);
        return server;
    }

    /// <summary>Loads the tables again after they were changed on the disk.</summary>
    public void ReloadTables() => tables = new Tables(contentFolder, Now);

    /// <summary>
    /// Returns an account with new login data; null if the account does not exist. This needs no password, so it is not a request: only the program that has
    /// started the server can call it.
    /// </summary>
    public Kelto.Networking.Account? RenewLogin(int id) => accounts.Find(id) is not { } player ? null
        : Records.Read<Kelto.Networking.Account>(player.Change(Now, tables, lastReceived: null, Logins.RenewLogin));

    /// <summary>Closes all connections. Requests that are being processed are completed first.</summary>
    public async ValueTask DisposeAsync()
    {
        await app.DisposeAsync();
        while (Volatile.Read(ref activeRequests) > 0) await Task.Delay(1);
    }

    /// <summary>Runs a first login in advance, because the first run of all code takes longest.</summary>
    void WarmUp()
    {
        var account = new Account();
        account.BeginRequest(Now, tables);
        account.Begin(0, accounts.HasTutorial);
        account.EndRequest();
        _ = new StoredState(account);
        // No account meets this condition, but the search loads all accounts into memory. Their players will probably log in.
        accounts.Find(_ => false);
    }

    Task HandleRequest(HttpContext context)
    {
        if (!IsFromClient(context.Request, out var rest))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }
        context.Request.Path = rest;
        var path = rest.Value ?? "";
        if (context.WebSockets.IsWebSocketRequest) return channels.Serve(context);
        if (HttpMethods.IsGet(context.Request.Method) && path.StartsWith(ContentPath))
            return SendContent(context, path[ContentPath.Length..]);
        if (HttpMethods.IsPost(context.Request.Method) && operations.Find(path.TrimStart('/')) is { } operation) return HandleRequest(context, operation);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Returns whether the client has sent a request. Requests of web pages have the header "Origin", or the name of another host.
    /// </summary>
    /// <param name="rest">The path of the request without the secret.</param>
    bool IsFromClient(HttpRequest request, out PathString rest)
        => request.Path.StartsWithSegments(secretPath, StringComparison.Ordinal, out rest)
            && request.Host.Value == Address.Authority && request.Headers.Origin.Count == 0;

    Task SendContent(HttpContext context, string name)
    {
        var path = Path.Combine(contentFolder, name);
        if ((name == ContentFile.LatestName || ContentFile.IsName(name)) && File.Exists(path)) return context.Response.SendFileAsync(path);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    async Task HandleRequest(HttpContext context, Func<RequestContext, string, string> operation)
    {
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        var request = await reader.ReadToEndAsync();
        try
        {
            var now = Now;
            if (tables.Day != GameDay.Of(now)) tables = new Tables(contentFolder, now);
            int? lastReceived = int.TryParse(context.Request.Headers[LastResponseHeader], out var number) ? number : null;
            var caller = new RequestContext(accounts, context.Request.Headers[DeviceHeader].ToString(), lastReceived, Address, now, tables);
            var reply = operation(caller, request);
            if (caller.SessionCookie is { } cookie) context.Response.Headers.SetCookie = $"{SessionCookie}={cookie}";
            await Send(context, Success, reply, caller.ResponseNumber);
        }
        catch (Rejection rejection)
        {
            await Send(context, rejection.Error, Records.Write(rejection.ResponseData));
        }
        catch (JsonException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            if (SBErrorCodeExtensions.FromStorage(exception) is { } error) await Send(context, error, "null");
            else context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    static Task Send(HttpContext context, SBErrorCode error, string data, int? responseNumber = null)
    {
        context.Response.ContentType = "application/json";
        return context.Response.WriteAsync($$"""{"error":{{(int)error}},"news":{{responseNumber?.ToString() ?? "null"}},"data":{{data}}}""");
    }
}
