using Corvane.Server.Storage;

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
}
