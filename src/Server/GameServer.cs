using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Server;

/// <summary>The game server that runs within the game's own process. It answers requests and hands out the content.</summary>
public sealed class GameServer : IAsyncDisposable
{
    const string ContentPath = "/content/";
    const int LongestRequest = 1 << 20;

    readonly WebApplication app;
    readonly Operations operations;
    readonly Task<AccountFile> account;
    readonly string contentFolder;

    GameServer(Operations operations, string accountPath, string contentFolder)
    {
        this.operations = operations;
        this.contentFolder = contentFolder;
        account = Task.Run(() => new AccountFile(accountPath));

        // The empty builder leaves out all that only servers on the open net need, and is there in a moment.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Listen(IPAddress.Loopback, 0);
            options.Limits.MaxRequestBodySize = LongestRequest;
        });
        app = builder.Build();
        app.Run(Answer);
    }

    /// <summary>What requests are sent to, with the path of the operation behind it.</summary>
    public Uri Address => new(app.Urls.First() + "/");

    public Uri ContentAddress => new(Address, ContentPath);

    /// <summary>Can be called from any thread, beside all else that happens at the start.</summary>
    public static async Task<GameServer> Start(Operations operations, string accountPath, string contentFolder)
    {
        var server = new GameServer(operations, accountPath, contentFolder);
        await server.app.StartAsync();
        return server;
    }

    public ValueTask DisposeAsync() => app.DisposeAsync();

    Task Answer(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        if (HttpMethods.IsGet(context.Request.Method) && path.StartsWith(ContentPath)) return SendContent(context, path[ContentPath.Length..]);
        if (HttpMethods.IsPost(context.Request.Method) && operations.Find(path[1..]) is { } operation) return Answer(context, operation);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    Task SendContent(HttpContext context, string name)
    {
        var path = Path.Combine(contentFolder, name);
        if ((name == Content.LatestName || ContentFile.IsName(name)) && File.Exists(path)) return context.Response.SendFileAsync(path);
        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    async Task Answer(HttpContext context, Func<Account, string, object?> operation)
    {
        using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
        var request = await reader.ReadToEndAsync();
        try
        {
            await Send(context, 0, (await account).Change(own => operation(own, request)));
        }
        catch (Refusal refusal)
        {
            await Send(context, refusal.Error, null);
        }
        catch (JsonException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    static Task Send(HttpContext context, int error, object? data)
    {
        context.Response.ContentType = "application/json";
        return context.Response.WriteAsync(JsonConvert.SerializeObject(new { error, data }));
    }
}
