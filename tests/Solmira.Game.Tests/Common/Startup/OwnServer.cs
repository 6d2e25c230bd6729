using System.Net;
using System.Net.Sockets;
using Corvane.Server;
using Newtonsoft.Json.Linq;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Common.Startup;

/// <summary>A backend outside the game, with a copy of the content to edit. It can be stopped and started again.</summary>
internal sealed class OwnServer : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("corvane-").FullName;

    /// <summary>Never listens, but keeps the port from everyone else's search for a free one while the server is down.</summary>
    private readonly Socket m_port = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly ServerOptions m_options;
    private CorvaneServer? m_server;

    /// <param name="clock">Only a backend whose date the test sets has a calendar of events.</param>
    public OwnServer(TimeProvider? clock = null)
    {
        var source = ContentFolder.Find();
        foreach (var part in (string[])["config", "data", "text", "pages", "words"])
        foreach (var file in Directory.GetFiles(Path.Combine(source, part), "*", SearchOption.AllDirectories))
            File.Copy(file, PathFor(Path.GetRelativePath(source, file)));
        m_port.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        m_options = new()
        {
            Urls = $"http://{m_port.LocalEndPoint}",
            DataDirectory = m_folder,
            ContentDirectory = Path.Combine(m_folder, "content"),
            Clock = clock ?? TimeProvider.System,
            HasEvents = clock is not null,
        };
        Start();
    }

    public CorvaneServer Running => m_server!;
    public LaunchOptions Launch => new() { Server = new Uri(m_options.Urls) };

    public void Write(string contentFile, string text) => File.WriteAllText(PathFor(contentFile), text);

    /// <summary>Serves a changed table from the game's next start on.</summary>
    public void EditTable(string name, Action<JArray> change) => Edit($"data/{name}.json", change);

    /// <summary>Lays some remote settings over the game's own.</summary>
    public void ChangeSettings(string json) =>
        Edit<JObject>("config/remote-settings.json", settings => settings.Merge(JObject.Parse(json)));

    public void RemoveTable(string name) => Republish($"data/{name}.json", File.Delete);

    public void Start() => m_server = CorvaneServer.Start(m_options);

    public void Stop()
    {
        m_server?.Dispose();
        m_server = null;
    }

    /// <summary>Starts again as a new one, at the same address.</summary>
    public void LoseData()
    {
        Stop();
        File.Delete(Path.Combine(m_folder, "corvane.db"));
        Start();
    }

    public void Dispose()
    {
        Stop();
        m_port.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    private string PathFor(string contentFile)
    {
        var path = Path.Combine(m_folder, "content", contentFile);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    private void Edit<T>(string contentFile, Action<T> change)
        where T : JToken =>
        Republish(
            contentFile,
            path =>
            {
                var json = (T)JToken.Parse(File.ReadAllText(path));
                change(json);
                File.WriteAllText(path, json.ToString());
            }
        );

    private void Republish(string contentFile, Action<string> change)
    {
        Stop();
        change(Path.Combine(m_folder, "content", contentFile));
        Start();
    }
}
