using Solmira.Engine.Storage;

namespace Solmira.Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("solmira-").FullName;
    private readonly List<LogEntry> m_log = [];

    private string FilePath => Path.Combine(m_folder, Preferences.FILE_NAME);

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void ValuesComeBackExactlyAfterARestart()
    {
        Play(store =>
        {
            store.SetString("date", "2026-01-01T00:00:00Z");
            store.SetFloat("float", 0.1f);
        });

        Play(store => Assert.Equal(("2026-01-01T00:00:00Z", 0.1f), (store.GetString("date"), store.GetFloat("float"))));
    }

    [Fact]
    public void ADamagedFileIsSetAsideAndTheLastGoodCopyIsUsed()
    {
        Play(store => store.SetInt("coins", 1));
        Play(store => store.SetInt("coins", 2));
        File.WriteAllText(FilePath, File.ReadAllText(FilePath)[..^3]);

        Play(store => Assert.Equal(1, store.GetInt("coins")));

        Assert.True(File.Exists(FilePath + ".damaged"));
    }

    [Fact]
    public void AFailedWriteIsLoggedAndKeepsThePreviousSave()
    {
        Play(store => store.SetInt("coins", 1));
        Directory.CreateDirectory(FilePath + ".tmp");

        Play(store => store.SetInt("coins", 2));

        Assert.Equal(LogLevel.Error, Assert.Single(m_log).Level);
        Play(store => Assert.Equal(1, store.GetInt("coins")));
    }

    [Fact]
    public void WhatTheDiskRefusedIsTriedOnceMoreAtTheEnd()
    {
        var obstacle = Directory.CreateDirectory(FilePath + ".tmp");

        Play(store =>
        {
            store.SetInt("coins", 1);
            Assert.False(store.TryWriteNow());
            obstacle.Delete();
        });

        Play(store => Assert.Equal(1, store.GetInt("coins")));
    }

    private void Play(Action<Preferences> use)
    {
        using var game = new Runtime(new HostServices { DataFolder = m_folder, WriteLog = m_log.Add });
        use(Preferences.Current);
    }
}
