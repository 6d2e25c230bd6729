using Corvane.SDK;
using Corvane.SDK.Internal;

namespace Solmira.Game.Tests.Common.Backend;

/// <summary>A bare game with a data folder, stepped until the backend has answered.</summary>
public abstract class BackendTest : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("solmira-backend-");
    private readonly List<IDisposable> m_servers = [];
    private Runtime? m_game;

    protected string Folder => m_folder.FullName;
    protected List<LogEntry> Logged { get; } = [];

    /// <summary>Made on first use, so that it belongs to the thread that runs the test.</summary>
    protected Runtime Game => m_game ??= new Runtime(new HostServices { DataFolder = Folder, WriteLog = Logged.Add });

    public void Dispose()
    {
        Quit();
        m_servers.ForEach(server => server.Dispose());
        m_folder.Delete(recursive: true);
    }

    protected void Quit()
    {
        m_game?.Dispose();
        m_game = null;
    }

    protected T Own<T>(T server)
        where T : IDisposable
    {
        m_servers.Add(server);
        return server;
    }

    protected void ConnectTo(string address)
    {
        Game.MakeCurrent();
        CorvaneSDK.CorvaneSDKSettings = CorvaneSDKSettings.For(new Uri(address));
        CorvaneHttp.BaseUrl = address;
    }

    private protected WireServer Serve(int status = 200, string body = """{"data":{}}""")
    {
        var server = Own(new WireServer { Status = status, Body = body });
        ConnectTo(server.Address);
        return server;
    }

    /// <summary>The patience only keeps a broken test from hanging; a hub speaks when it likes, untracked.</summary>
    protected void RunUntil(Func<bool> condition) =>
        Assert.True(
            SpinWait.SpinUntil(() => Step() && condition(), TimeSpan.FromSeconds(60)),
            string.Join("\n", Logged)
        );

    protected void Run(IEnumerator<Wait> steps)
    {
        var routine = Coroutiner.DoCoroutine(steps);
        RunUntil(() => routine.IsDone);
        Assert.Null(routine.Error);
    }

    /// <summary>Everything that an operation's callbacks were given, a few frames after the first.</summary>
    protected List<object?> Outcomes(Action<Action<object?>, Action<object?>> operation)
    {
        List<object?> outcomes = [];
        operation(outcomes.Add, outcomes.Add);
        Assert.Empty(outcomes);
        RunUntil(() => outcomes.Count > 0);
        Step();
        Step();
        return outcomes;
    }

    protected T Outcome<T>(Action<Action<object?>, Action<object?>> operation) =>
        Assert.IsType<T>(Assert.Single(Outcomes(operation)));

    private bool Step()
    {
        Game.WaitForTrackedWork(TimeSpan.FromSeconds(1));
        Game.Step(0.02);
        return true;
    }
}
