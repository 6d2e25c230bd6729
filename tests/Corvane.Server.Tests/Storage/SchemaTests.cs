using Corvane.Server.Storage;
using Dapper;
using Microsoft.Data.Sqlite;
using Solmira.Saves;

namespace Corvane.Server.Tests.Storage;

public sealed class SchemaTests : ServerTest
{
    private const string FIRST_SAVE = "01-campaign";
    private const string NEW_COLUMN = "ALTER TABLE Players ADD COLUMN Motto TEXT NOT NULL DEFAULT 'Sun'";

    public static TheoryData<string> Saves => EarlierSave.All;

    [Theory]
    [MemberData(nameof(Saves))]
    public void AnEarlierDatabaseKeepsEveryRowAndGetsTheShapeOfANewOne(string save)
    {
        using var database = EarlierSave.RestoreDatabase(save, Options.DataDirectory);
        var before = Shape(database)
            .GroupBy(column => column.Table, column => $"[{column.Name}]")
            .Select(table => $"SELECT json_array({string.Join(", ", table)}) FROM {table.Key}")
            .ToDictionary(query => query, query => database.Query<string>(query).ToHashSet());
        using var fresh = new SqliteConnection("Data Source=:memory:");
        fresh.Open();
        Schema.Upgrade(fresh, Schema.Steps);

        Options.HasResidents = false; // Their rows follow the content.
        _ = Server;

        Assert.Equal(Schema.Steps.Count, VersionOf(database));
        Assert.Equal(Shape(fresh), Shape(database));
        Assert.All(before, table => Assert.Superset(table.Value, database.Query<string>(table.Key).ToHashSet()));
    }

    [Fact]
    public void StepsRunOnceInOrderAndAFailedUpgradeChangesNothing()
    {
        using var database = EarlierSave.RestoreDatabase(FIRST_SAVE, Options.DataDirectory);
        string[] steps = [.. Schema.Steps, NEW_COLUMN, "UPDATE Players SET Motto = Motto || '!'"];

        Assert.Throws<SqliteException>(() => Schema.Upgrade(database, [.. steps, "DROP TABLE Missing"]));
        Assert.Equal(0, VersionOf(database));
        Schema.Upgrade(database, steps[..^1]);
        Schema.Upgrade(database, steps);
        Schema.Upgrade(database, steps);

        Assert.Equal("Sun!", database.QuerySingle<string>("SELECT Motto FROM Players"));
    }

    [Fact]
    public void ADatabaseFromANewerBuildIsRefusedAndLeftAlone()
    {
        using var database = EarlierSave.RestoreDatabase(FIRST_SAVE, Options.DataDirectory);
        Schema.Upgrade(database, [.. Schema.Steps, NEW_COLUMN]);

        Assert.Contains("from a newer build", Assert.Throws<InvalidDataException>(() => Server).Message);
        Assert.Equal(Schema.Steps.Count + 1, VersionOf(database));
    }

    private static int VersionOf(SqliteConnection database) => database.ExecuteScalar<int>("PRAGMA user_version");

    private static List<(string Table, string Name)> Shape(SqliteConnection database) =>
        [
            .. database.Query<(string, string)>(
                "SELECT t.name, c.name FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table' ORDER BY 1, 2"
            ),
        ];
}
