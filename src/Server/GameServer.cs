using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Newtonsoft.Json;

namespace Server;

/// <summary>The game server that runs within the game's own process. It answers requests and hands out the content.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const string ContentPath = "/content/", DeviceHeader = "DEVICE-ID", NewsHeader = "LAST-NEWS";
    const int LongestRequest = 1 << 20;

    /// <summary>The cookie by which channels know who comes.</summary>
    internal const string SessionCookie = "IID";

    readonly WebApplication app;
    readonly Operations operations;
    readonly Accounts accounts;
    readonly Channels channels;
    readonly string contentFolder;
    readonly TimeProvider clock;
    Tables tables;
    int answering;

    GameServer(Operations operations, string accountFolder, string contentFolder, TimeProvider clock, bool teaches)
    {
        this.operations = operations;
        this.contentFolder = contentFolder;
        this.clock = clock;
        accounts = new Accounts(accountFolder, teaches);
        channels = new Channels(accounts);
        tables = new Tables(contentFolder, Now);

        // The empty builder leaves out all that only servers on the open net need, and is there in a moment.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Listen(IPAddress.Loopback, 0);
            options.Limits.MaxRequestBodySize = LongestRequest;
        });
        builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        app = builder.Build();
        app.UseWebSockets();
        app.Run(async context =>
        {
            Interlocked.Increment(ref answering);
            try
            {
                await Answer(context);
            }
            finally
            {
                Interlocked.Decrement(ref answering);
            }
        });
    }

    /// <summary>What requests are sent to, with the path of the operation behind it.</summary>
    public Uri Address { get; private set; } = null!;

    public Uri ContentAddress => new(Address, ContentPath);

    /// <summary>A time of day without a zone, as tables and the client have it.</summary>
    DateTime Now => DateTime.SpecifyKind(clock.GetLocalNow().DateTime, DateTimeKind.Unspecified);

    /// <summary>Can be called from any thread, beside all else that happens at the start.</summary>
    /// <param name="teaches">Whether new players begin with the first lessons. Otherwise they have them behind them.</param>
    public static async Task<GameServer> Start(
        Operations operations, string accountFolder, string contentFolder, TimeProvider? clock = null, bool teaches = false)
    {
        var server = new GameServer(operations, accountFolder, contentFolder, clock ?? new TaipeiClock(), teaches);
        await server.app.StartAsync();
        server.Address = new Uri(server.app.Urls.First() + "/");
        _ = Task.Run(server.Rehearse);
        return server;
    }

    /// <summary>Takes up tables that were changed while it runs.</summary>
    public void RereadTables() => tables = new Tables(contentFolder, Now);

    /// <summary>Cuts all connections. What is being written then is written to its end.</summary>
    public async ValueTask DisposeAsync()
    {
        await app.DisposeAsync();
        while (Volatile.Read(ref answering) > 0) await Task.Delay(1);
    }

    /// <summary>Everything takes longest the first time, so the first login is tried before a player waits for it.</summary>
    void Rehearse()
    {
        var nobody = new Account();
        nobody.Enter(Now, tables);
        nobody.Begin(0, accounts.Teaches);
        nobody.Leave();
        _ = new LastState(nobody);
        // Whoever has played here before will be back.
        accounts.Find(_ => false);
    }

    Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (context.WebSockets.IsWebSocketRequest) return channels.Serve(context);
        if (HttpMethods.IsGet(context.Request.Method) && path.StartsWith(ContentPath))
            return SendContent(context, path[ContentPath.Length..]);
        if (HttpMethods.IsPost(context.Request.Method) && operations.Find(path[1..]) is { } operation) return Answer(context, operation);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    Task SendContent(HttpContext context, string name)
    {
        var path = Path.Combine(contentFolder, name);
        if ((name == ContentFile.LatestName || ContentFile.IsName(name)) && File.Exists(path)) return context.Response.SendFileAsync(path);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    async Task Answer(HttpContext context, Func<Visitor, string, string> operation)
    {
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        var request = await reader.ReadToEndAsync();
        try
        {
            var now = Now;
            if (tables.Day != GameDay.Of(now)) tables = new Tables(contentFolder, now);
            int? arrived = int.TryParse(context.Request.Headers[NewsHeader], out var number) ? number : null;
            var visitor = new Visitor(accounts, context.Request.Headers[DeviceHeader].ToString(), arrived, Address, now, tables);
            var reply = operation(visitor, request);
            if (visitor.Pass is { } pass) context.Response.Headers.SetCookie = $"{SessionCookie}={pass}";
            await Send(context, Success, reply, visitor.News);
        }
        catch (Refusal refusal)
        {
            await Send(context, refusal.Error, Records.Write(refusal.News));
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

    static Task Send(HttpContext context, SBErrorCode error, string data, int? news = null)
    {
        context.Response.ContentType = "application/json";
        return context.Response.WriteAsync($$"""{"error":{{(int)error}},"news":{{news?.ToString() ?? "null"}},"data":{{data}}}""");
    }
}
