using System.Collections.Concurrent;
using System.Diagnostics;

namespace Solmira.Lab.Crashing;

/// <summary>One of the programs that are built beside the lab, running until it is killed.</summary>
internal sealed class ChildProcess : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(2);

    private readonly Process m_process;
    private readonly ConcurrentQueue<string> m_lines = [];
    private readonly ConcurrentQueue<string> m_errors = [];

    public ChildProcess(string program, params string[] arguments)
    {
        m_process = Process.Start(
            new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, $"{program}.dll"), .. arguments])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        m_process.OutputDataReceived += (_, line) => m_lines.Enqueue(line.Data ?? "");
        m_process.ErrorDataReceived += (_, line) => m_errors.Enqueue(line.Data ?? "");
        m_process.BeginOutputReadLine();
        m_process.BeginErrorReadLine();
    }

    public bool HasExited => m_process.HasExited;
    public string Errors => string.Join('\n', m_errors).Trim();

    /// <summary>The rest of the last line that began with these words.</summary>
    public string? Said(string words) => m_lines.LastOrDefault(line => line.StartsWith(words))?[words.Length..];

    /// <summary>The last line that began with any of these words and ends as it should, and the rest of it.</summary>
    public (string Beginning, string More) LastOf(char end, params string[] beginnings) =>
        (
            from line in m_lines.Reverse()
            where line.EndsWith(end) // A kill can cut a line short.
            from words in beginnings
            where line.StartsWith(words)
            select (words, line[words.Length..])
        ).First();

    /// <exception cref="DriverException">The process ended first, or the condition never came true.</exception>
    public void Await(Func<bool> condition)
    {
        var hasEnded = SpinWait.SpinUntil(() => condition() || HasExited, s_patience);
        CrashCommand.Require(hasEnded, $"The process hangs. {Errors}");
        if (!HasExited)
            return;
        m_process.WaitForExit();
        throw new DriverException($"The process ended by itself. {Errors}");
    }

    /// <summary>At once, with no chance to tidy up.</summary>
    public void Kill()
    {
        m_process.Kill();
        m_process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        m_process.Dispose();
    }
}
