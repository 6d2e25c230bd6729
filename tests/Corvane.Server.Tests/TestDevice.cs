using System.Net.Http.Headers;
using System.Text;

namespace Corvane.Server.Tests;

/// <summary>An answer as it came.</summary>
public sealed record Answer(int Status, byte[] Bytes, HttpResponseHeaders Headers)
{
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The reason in a failure's envelope.</summary>
    public string Message => Wire.ReadEnvelope<Dictionary<string, string>>(Text)!["Message"];
}

/// <summary>Speaks to a server as a game does, or as someone up to no good might.</summary>
public sealed class TestDevice(string address)
{
    private static readonly HttpClient s_http = new(new SocketsHttpHandler { UseProxy = false });

    public string Address { get; set; } = address;
    public string Id { get; set; } = Guid.NewGuid().ToString("N");
    public string PlayerId { get; set; } = "";

    public Player Login()
    {
        var player = Call(new LoginPlayer.Request("English", "Desktop")).Player!;
        PlayerId = player.PlayerId;
        return player;
    }

    public Answer Save(params PersistenceItem[] items) => Try(new SyncSaveProgress.Request(null, items, [], false));

    public SyncGetInfo.Response Load() => Call(new SyncGetInfo.Request());

    public T Call<T>(CorvaneRequest<T> request)
        where T : CorvaneResponse
    {
        var answer = Try(request);
        Assert.True(answer.Status == 200, answer.Text);
        return Wire.ReadEnvelope<T>(answer.Text)!;
    }

    public Answer Try<T>(CorvaneRequest<T> request)
        where T : CorvaneResponse =>
        Send($"{request.GetHttpMethod()} /{request.GetEndPoint().OriginalString}", Wire.Write(request));

    public Answer Get(string path) => Send("GET " + path, "");

    /// <summary>Takes a verb and a path, such as "PUT /sync".</summary>
    public Answer Send(string line, string body)
    {
        var words = line.Split(' ');
        using var request = new HttpRequestMessage(new(words[0]), Address + words[1])
        {
            Content = new StringContent(body),
        };
        request.Headers.Add(Wire.DEVICE_HEADER, Id);
        request.Headers.Add(Wire.PLAYER_HEADER, PlayerId);
        using var response = s_http.Send(request);
        using var bytes = new MemoryStream();
        response.Content.ReadAsStream().CopyTo(bytes);
        return new Answer((int)response.StatusCode, bytes.ToArray(), response.Headers);
    }
}
