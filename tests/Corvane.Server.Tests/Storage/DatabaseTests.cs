using Corvane.Server.Storage;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Corvane.Server.Tests.Storage;

public sealed class DatabaseTests : ServerTest
{
    [Fact]
    public async Task WorkThatSharesATransactionIsKeptOrUndoneByItself()
    {
        var player = NewPlayer().PlayerId;
        Server.Dispose();
        using (var database = new Database(Options.DataDirectory))
        {
            using var busy = new ManualResetEventSlim();
            var first = database.TransactAsync(_ => busy.Wait(TimeSpan.FromMinutes(1)));
            var others = Enumerable.Range(0, 6).Select(number => Write(database, number)).ToList();
            busy.Set();

            Assert.True(await first);
            for (var number = 0; number < others.Count; number++)
                if (number % 2 == 0)
                    Assert.Equal(number, await others[number]);
                else
                    await Assert.ThrowsAsync<InvalidOperationException>(() => others[number]);
        }

        using var reopened = new Database(Options.DataDirectory);
        Assert.Equal(
            ["0", "2", "4"],
            reopened.Transact(tables => tables.Saves.Read(player)).Select(item => item.Key).Order()
        );

        Task<int> Write(Database database, int number) =>
            database.TransactAsync(tables =>
            {
                tables.Saves.Merge(player, [new($"{number}", "")]);
                return number % 2 == 0 ? number : throw new InvalidOperationException();
            });
    }

    [Theory]
    [InlineData("Items", true)]
    [InlineData("sqlite_autoindex_Players_1", true)]
    [InlineData("Players", false)]
    [InlineData("sqlite_schema", false)]
    public void ADamagedPageCostsItsTableAlone(string table, bool staysKnown)
    {
        var player = NewPlayer();
        player.Call(new UpdateNickname.Request("Pippa"));
        Server.Dispose();
        Damage(Path.Combine(Options.DataDirectory, "corvane.db"), table);

        using var database = new Database(Options.DataDirectory, replaceDamaged: true);

        Assert.NotNull(database.DamagedCopy);
        var account = database.Transact(tables => tables.Players.Find(player.PlayerId));
        Assert.Equal(staysKnown ? "Pippa" : null, account?.Nickname);
    }

    [Theory]
    [InlineData("write format", 18, 9, true)]
    [InlineData("schema format", 47, 255, false)]
    [InlineData("version, far too high", 60, 1, true)]
    [InlineData("version, too low", 63, 2, true)]
    public void ADamagedHeaderLocksNobodyOut(string field, int position, byte value, bool staysKnown)
    {
        var player = NewPlayer();
        player.Call(new UpdateNickname.Request("Pippa"));
        Server.Dispose();
        using (var file = File.OpenWrite(Path.Combine(Options.DataDirectory, "corvane.db")))
        {
            file.Position = position;
            file.WriteByte(value);
        }

        using var database = new Database(Options.DataDirectory, replaceDamaged: true);

        var account = database.Transact(tables => tables.Players.Find(player.PlayerId));
        Assert.Equal((field, staysKnown ? "Pippa" : null), (field, account?.Nickname));
    }

    [Fact]
    public void AServerThatFailsToStartClosesItsDatabase()
    {
        Options.ContentDirectory = Path.Combine(Folder, "content");
        var config = Directory.CreateDirectory(Path.Combine(Options.ContentDirectory, "config")).FullName;
        File.WriteAllText(Path.Combine(config, "resident-guilds.json"), """[{ "Number": 1, "Members": [404] }]""");

        Assert.Throws<SqliteException>(() => Server);

        Assert.Equal(["corvane.db"], Directory.GetFiles(Options.DataDirectory).Select(Path.GetFileName));
    }

    private static void Damage(string file, string table)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=False");
        database.Execute("DROP TABLE Owner; PRAGMA user_version = 6"); // As an earlier build has left it.
        var page =
            table == "sqlite_schema"
                ? 1
                : database.ExecuteScalar<int>("SELECT rootpage FROM sqlite_schema WHERE name = @table", new { table });
        database.Close();
        using var stream = File.OpenWrite(file);
        stream.Position = (page - 1) * 4096;
        stream.Write(new byte[4096]);
    }
}
