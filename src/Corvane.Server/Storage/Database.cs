using System.Collections.Concurrent;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Storage;

/// <summary>
/// The server's SQLite file. One thread does all work on it, one piece after another. Whatever comes in while it is busy
/// shares the next transaction, since the way to the disk takes far longer than the work.
/// </summary>
internal sealed class Database : IDisposable
{
    private const string SAVEPOINT = "work";
    private const int SQLITE_ERROR = 1;
    private const int SQLITE_READONLY = 8;
    private const int SQLITE_IOERR = 10;
    private const int SQLITE_CORRUPT = 11;
    private const int SQLITE_FULL = 13;
    private const int SQLITE_NOTADB = 26;

    /// <summary>The index of the log takes half of it at once.</summary>
    private const long LEAST_ROOM = 64 << 10;

    private readonly BlockingCollection<Job> m_waiting = [];
    private readonly SqliteConnection m_connection;
    private readonly Tables m_tables;
    private readonly Thread m_thread;

    /// <param name="replaceDamaged">
    /// Looks through the whole file first. If any of it is damaged, puts it aside and starts a new one with what can still
    /// be read.
    /// </param>
    public Database(string directory, bool replaceDamaged = false)
    {
        Directory.CreateDirectory(directory);
        var path = Path.Combine(directory, "corvane.db");
        try
        {
            m_connection = Open(path, mustBeSound: replaceDamaged);
        }
        catch (SqliteException error) when (replaceDamaged && IsOfFile(error))
        {
            DamagedCopy = SetAside(path);
            Salvage.Run(DamagedCopy, path);
            m_connection = Open(path);
        }
        m_tables = new Tables(m_connection);
        m_thread = new Thread(RunJobs) { IsBackground = true, Name = nameof(Database) };
        m_thread.Start();
    }

    /// <summary>Where the file that this one has replaced is kept, if it has.</summary>
    public string? DamagedCopy { get; }

    /// <summary>Ends once all that <paramref name="work"/> has done is on the disk, or nothing of it if it throws.</summary>
    public Task<T> TransactAsync<T>(Func<Tables, T> work)
    {
        var (answer, result) = (
            new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously),
            default(T)!
        );
        m_waiting.Add(
            new Job(
                () => result = work(m_tables),
                fault =>
                {
                    if (fault is null)
                        answer.SetResult(result);
                    else
                        answer.SetException(fault);
                }
            )
        );
        return answer.Task;
    }

    /// <summary>Whether there was no room. SQLite calls it an I/O error if it is the index of its log that found none.</summary>
    public static bool IsDiskFull(SqliteException error, string directory) =>
        error.SqliteErrorCode == SQLITE_FULL
        || (
            error.SqliteErrorCode == SQLITE_IOERR
            && new DriveInfo(Path.GetFullPath(directory)).AvailableFreeSpace < LEAST_ROOM
        );

    /// <inheritdoc cref="TransactAsync"/>
    public T Transact<T>(Func<Tables, T> work) => TransactAsync(work).GetAwaiter().GetResult();

    public void Transact(Action<Tables> work) =>
        Transact(tables =>
        {
            work(tables);
            return true;
        });

    public void Dispose()
    {
        m_waiting.CompleteAdding();
        m_thread.Join();
        m_connection.Dispose();
    }

    private static SqliteConnection Open(string path, bool mustBeSound = false)
    {
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = path,
            ForeignKeys = true,
            Pooling = false,
        };
        var connection = new SqliteConnection(settings.ToString());
        try
        {
            connection.Open();
            // FULL: a commit is on the disk before the request that made it is answered.
            connection.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            if (mustBeSound)
                RequireSound(connection);
            Schema.Upgrade(connection, Schema.Steps);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>
    /// Whether another file would do. The first two are said of a header with an unknown format; what others say, such as that
    /// the disk is full, is no reason to give the file up.
    /// </summary>
    private static bool IsOfFile(SqliteException error) =>
        error.SqliteErrorCode is SQLITE_ERROR or SQLITE_READONLY or SQLITE_CORRUPT or SQLITE_NOTADB;

    /// <summary>Finds what would otherwise fail only the request that comes upon it, and each one like it.</summary>
    private static void RequireSound(SqliteConnection connection)
    {
        var finding = connection.ExecuteScalar<string>("PRAGMA integrity_check(1)");
        if (finding != "ok" || connection.Query("PRAGMA foreign_key_check").Any())
            throw new SqliteException($"The database is damaged: {finding}", SQLITE_CORRUPT);
    }

    private static string SetAside(string path)
    {
        var copy = $"{path}.damaged-{File.GetLastWriteTimeUtc(path):yyyyMMdd-HHmmss}";
        // The log beside it may hold what the file lacks.
        foreach (var part in (string[])["", "-wal"])
            if (File.Exists(path + part))
                File.Move(path + part, copy + part, overwrite: true);
        File.Delete(path + "-shm"); // The log's index, which may be as read-only as the file.
        return copy;
    }

    private void RunJobs()
    {
        foreach (var first in m_waiting.GetConsumingEnumerable())
        {
            List<Job> jobs = [first];
            while (m_waiting.TryTake(out var next))
                jobs.Add(next);
            var fault = Run(jobs);
            jobs.ForEach(job => job.Answer(job.Fault ?? fault));
        }
    }

    /// <returns>What has undone all of them, or null.</returns>
    private Exception? Run(List<Job> jobs)
    {
        try
        {
            using var transaction = m_connection.BeginTransaction();
            foreach (var job in jobs)
                Run(job, transaction);
            transaction.Commit();
            return null;
        }
        catch (Exception fault)
        {
            return fault;
        }
    }

    private static void Run(Job job, SqliteTransaction transaction)
    {
        transaction.Save(SAVEPOINT);
        try
        {
            job.Work();
        }
        catch (Exception fault)
        {
            job.Fault = fault;
            transaction.Rollback(SAVEPOINT);
        }
        transaction.Release(SAVEPOINT);
    }

    /// <param name="Answer">Takes the fault, if there was one.</param>
    private sealed record Job(Action Work, Action<Exception?> Answer)
    {
        public Exception? Fault { get; set; }
    }
}
