using System.Net.WebSockets;
using System.Text;
using Brix.Server;
using Microsoft.Data.Sqlite;

namespace Brix.Host;

/// <summary>
/// The server's door: HTTP on the loopback address. A secret word in the path keeps other users of the machine out, and
/// a page in a browser is turned away by the Origin and Host that it can't hide.
/// </summary>
internal sealed class WebHost : IAsyncDisposable
{
    private const int LargestRequest = 1 << 20;
    private const string PictureType = "image/png";

    /// <summary>How often a quiet chat connection is asked whether it is still there.</summary>
    private static readonly TimeSpan ChatPause = TimeSpan.FromSeconds(30);

    private readonly WebApplication app;
    private readonly Settings settings;
    private readonly GameThread thread;
    private GameServer game = null!;
    private ChatHost chat = null!;
    private ServerKeys keys = null!;
    private GameContent content = null!;

    public WebHost(Settings settings, GameThread thread)
    {
        this.settings = settings;
        this.thread = thread;
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Listen(settings.Address, settings.Port);
            options.AddServerHeader = false;
            options.Limits.MaxRequestBodySize = LargestRequest;
        });
        if (settings.Parent > 0)
        {
            builder.Services.AddSingleton<IHostLifetime>(services =>
                new ChildLifetime(settings.Parent, services.GetRequiredService<IHostApplicationLifetime>()));
        }
        app = builder.Build();
        app.UseWebSockets(new() { KeepAliveInterval = ChatPause, KeepAliveTimeout = ChatPause });
        app.Run(Answer);
    }

    /// <summary>Where the game posts its requests.</summary>
    public string Address { get; private set; } = "";

    public CancellationToken Stopping => app.Lifetime.ApplicationStopping;

    public async Task Start(World world, ServerKeys keys)
    {
        this.keys = keys;
        content = world.Content;
        game = new(world, keys, () => Address);
        chat = new(world, keys);
        await app.StartAsync();
        Address = $"{app.Urls.Single()}/{settings.Secret}";
    }

    public Task Stopped() => app.WaitForShutdownAsync();

    public ValueTask DisposeAsync() => app.DisposeAsync();

    private async Task Answer(HttpContext context)
    {
        HttpRequest request = context.Request;
        string[] path = (request.Path.Value ?? "").Split('/')[1..];
        if (request.Headers.Origin.Count > 0 || !IsOwnHost(request.Host))
            await Refuse(context, StatusCodes.Status403Forbidden,
                "Only the game may use this server, not a page in a browser.");
        else if (!Secrets.Same(path[0], settings.Secret))
            await Refuse(context, StatusCodes.Status404NotFound, "Nothing is here.");
        else if (HttpMethods.IsPost(request.Method) && path.Length <= 2) await AnswerPacket(context);
        else if (context.WebSockets.IsWebSocketRequest && path is [_, "chat"]) await Chat(context);
        else if (HttpMethods.IsGet(request.Method) && path is [_, "key"])
            await context.Response.WriteAsync(keys.PublicKey);
        else if (HttpMethods.IsGet(request.Method) && path.Length > 1
            && content.Picture(string.Join('/', path[1..])) is { } picture)
            await SendPicture(context, picture);
        else await Refuse(context, StatusCodes.Status404NotFound, "Nothing is here.");
    }

    private async Task AnswerPacket(HttpContext context)
    {
        string packet;
        try
        {
            using var reader = new StreamReader(context.Request.Body, Encoding.UTF8);
            packet = await reader.ReadToEndAsync(context.RequestAborted);
        }
        catch (BadHttpRequestException e)
        {
            await Refuse(context, e.StatusCode,
                e.StatusCode == StatusCodes.Status413PayloadTooLarge
                    ? $"A request may have {LargestRequest} bytes."
                    : e.Message);
            return;
        }

        string? signature = context.Request.Headers[Packets.SignatureHeader];
        Answer answer = await thread.Run(() => game.Answer(packet, signature));
        string text = answer.Text;
        try { await answer.Saved; }
        catch (SqliteException e) { text = Packets.Error(HostWords.NotSaved + e.Message); }
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(text);
    }

    private async Task Chat(HttpContext context)
    {
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        await new ChatSocket(socket, thread, chat).Run(Stopping);
    }

    private static Task SendPicture(HttpContext context, string file)
    {
        context.Response.ContentType = PictureType;
        return context.Response.SendFileAsync(file);
    }

    private bool IsOwnHost(HostString host) =>
        host.Port == new Uri(app.Urls.First()).Port
            && (host.Host == "localhost" || host.Host.Trim('[', ']') == settings.Address.ToString());

    private static Task Refuse(HttpContext context, int status, string message)
    {
        context.Response.StatusCode = status;
        return context.Response.WriteAsync(message);
    }
}
