namespace Solmira.Lab.Crashing;

/// <summary>The backend in a process of its own. Only this machine can reach it.</summary>
internal sealed class ServerProcess : IDisposable
{
    private const string LISTENING = "Corvane is listening on ";

    private readonly ChildProcess m_process;

    /// <param name="address">That of an earlier run, or null for any free port.</param>
    public ServerProcess(string folder, Uri? address = null)
    {
        string[] options = ["--data-dir", folder, "--content-dir", ContentFolder.Find()];
        m_process = new ChildProcess(
            "Corvane.Server",
            ["--urls", $"{address ?? new("http://127.0.0.1:0")}", .. options]
        );
        m_process.Await(() => m_process.Said(LISTENING) is not null);
        Address = new Uri(m_process.Said(LISTENING)!);
    }

    public Uri Address { get; }

    /// <summary>What the server has complained of.</summary>
    public string Errors => m_process.Errors;

    public void Kill() => m_process.Kill();

    public void Dispose() => m_process.Dispose();
}
