using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Storage;

/// <summary>The server's SQLite file. Work on it runs one transaction at a time.</summary>
internal sealed class Database : IDisposable
{
    private readonly Lock m_gate = new();
    private readonly SqliteConnection m_connection;
    private readonly Tables m_tables;

    public Database(string directory)
    {
        Directory.CreateDirectory(directory);
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = Path.Combine(directory, "corvane.db"),
            ForeignKeys = true,
            Pooling = false,
        };
        m_connection = new SqliteConnection(settings.ToString());
        m_connection.Open();
        m_tables = new Tables(m_connection);

        try
        {
            // FULL: a commit is on the disk before the request that made it is answered.
            m_connection.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            Schema.Upgrade(m_connection, Schema.Steps);
        }
        catch
        {
            m_connection.Dispose();
            throw;
        }
    }

    /// <summary>Commits when <paramref name="work"/> returns, and keeps nothing of it when it throws.</summary>
    public T Transact<T>(Func<Tables, T> work)
    {
        lock (m_gate)
        {
            using var transaction = m_connection.BeginTransaction();
            var result = work(m_tables);
            transaction.Commit();
            return result;
        }
    }

    public void Transact(Action<Tables> work) =>
        Transact(tables =>
        {
            work(tables);
            return true;
        });

    public void Dispose()
    {
        lock (m_gate)
            m_connection.Dispose();
    }
}
