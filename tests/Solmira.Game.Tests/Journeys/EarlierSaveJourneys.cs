using Newtonsoft.Json.Linq;
using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Interstitials;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Hosting;
using Solmira.Resort.Guilds;
using Solmira.Resort.Lessons;
using Solmira.Saves;

namespace Solmira.Game.Tests.Journeys;

/// <summary>Opens the data folders in tests/Saves. When one fails, mend the game and not the save.</summary>
public sealed class EarlierSaveJourneys : IDisposable
{
    // The gift that comes with each update.
    private const int UPDATE_COINS = 250;
    private const int UPDATE_GEMS = 10;

    /// <summary>The campaign's purse, and the chat's history, which stays on the device.</summary>
    private static readonly string[] s_keptElsewhere = ["InventoryPersistence", "guild_chat_persistence"];

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("solmira-");

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void TheFirstReleasesCampaignGoesOnFromTheDeviceAndFromTheServer()
    {
        using var game = Open("01-campaign");
        var records = StoredRecords();
        Assert.Equal(5, records.Count);

        // Without a tap: the consent and the intro are remembered.
        game.Until(() => game.IsLoaded);
        game.Until("Marisol", 5);
        AssertKept(game, records);
        Assert.Equal(
            ["glof", "fenna", "oru", "marlo", "skulk"],
            game.Resolve<DeckService>().GetPlayerDeckAsUnitData().Select(hero => hero.Key)
        );
        Assert.Equal(new Ledger(StagesCleared: 7, Wins: 7, LevelsBought: 12, Coins: 590), Ledger.Of(game));
        Assert.False(game.Resolve<BattleInterstitialService>().CanShowObject("grunt"));
        Assert.Null(game.Lesson);
        game.Visit("Play", "Start");
        game.UntilPreparation();

        game.RestartWithoutPreferences();
        game.Load();
        AssertKept(game, records);
    }

    [Fact]
    public void TheFirstResortGoesOnFromTheDeviceAndFromTheServer()
    {
        using var game = OpenResort("02-resort", recordCount: 19);
        AssertResort();

        game.RestartWithoutPreferences();
        game.Load();
        game.EnterResort();
        AssertResort();

        void AssertResort()
        {
            Assert.Equal(
                (7670 + UPDATE_COINS, 16, 12),
                (game.ResortCoins, game.Levels.CurrentLevel, game.Amount("lemon"))
            );
            Assert.Equal((125, new Int2(-2, 12)), (game.Placed.Count, game.CellOf(game.ViewOf("oil_press"))));
            Assert.Empty(game.Fixables); // Its land was opened before any lay there.
            Assert.True(game.BuildingOf("lantern_lodge").IsBuying);
            Assert.False(game.BuildingOf("tea_house").IsLocked);
        }
    }

    [Fact]
    public void ATradingResortInAGuildsRaceGoesOnFromTheDeviceAndFromTheServer()
    {
        using var game = OpenResort("03-harbour-town", recordCount: 39);
        AssertResort();

        game.RestartWithoutPreferences();
        game.Load();
        game.EnterResort();
        AssertResort();

        void AssertResort()
        {
            Assert.Equal(
                (546 + UPDATE_COINS, 91 + UPDATE_GEMS, 15),
                (game.ResortCoins, game.Gems, game.Levels.CurrentLevel)
            );
            Assert.Equal(46, game.Amount("pickaxe"));
            Assert.Equal((2, 1), (game.Amount("jade_frog"), game.Amount("sun_mask"))); // The mask is level 13's by now.
            Assert.Contains("the_booking", game.ListedQuests); // Its story ended with the quest before.
            game.Until(() => game.Resolve<IGuildManager>().PlayerGuild?.Name == "The Teapots");
        }
    }

    [Theory]
    [InlineData("02-resort")]
    [InlineData("03-harbour-town")]
    public void AResortUnderWayIsToldTheStoryAndLosesNothing(string save)
    {
        using var game = Open(save);
        (game.IsNewPlayer, game.IsNewGuest) = (false, true);
        game.Load();
        game.EnterResort();
        Assert.Equal(ArrivalLesson.NAME, game.Lesson?.TutorialName);
        var (coins, gems, others) = (game.ResortCoins, game.Gems, Others());

        game.FollowLessons();

        LessonChecks.AssertNothingIsHeldOrPointedAt(game);
        Assert.True(game.ResortCoins >= coins && game.Gems >= gems); // A level or a gift may have waited.
        Assert.Equal(others, Others());
        game.RestartInResort();
        Assert.Null(game.Lesson);

        (int, int) Others() => (game.Levels.CurrentLevel, game.Placed.Count);
    }

    [Theory]
    [InlineData("StagePersistence", """{ "unclaimed_stage_key": "a", "untold_stage_key": "b" }""")]
    [InlineData("AutoChessPersistence", """{ "games_played": 3, "games_won": 2, "games_lost": 1 }""")]
    public void MembersThatNoSaveAtRestHoldsKeepTheirNamesToo(string name, string json)
    {
        using var game = GameDriver.Loaded();
        var record = RecordOf(game, $"VeldranGames.Modules.AutoChess.{name}");

        game.Resolve<IJsonNetConverter>().Populate(record, json);
        record.IsDirty = true;

        AssertKept(game, new() { [record.Key] = JObject.Parse(json) });
    }

    private static ILocalDataPersistable RecordOf(GameDriver game, string key) =>
        game.Resolve<List<ILocalDataPersistable>>().Find(record => record.Key == key)
        ?? throw new DriverException($"No record is stored as {key} any more.");

    private static void AssertKept(GameDriver game, Dictionary<string, JObject> records)
    {
        foreach (var (key, stored) in records)
            AssertHolds(JObject.Parse(RecordOf(game, key).SerializedData), stored, key);
    }

    /// <summary>A later version may add members and entries, but must give back all that was stored.</summary>
    private static void AssertHolds(JToken? loaded, JToken stored, string key)
    {
        if (stored is JContainer && loaded?.Type == stored.Type)
        {
            foreach (var member in stored.Children<JProperty>())
                AssertHolds(loaded[member.Name], member.Value, key);
            foreach (var (index, entry) in (stored as JArray ?? []).Index())
                AssertHolds(loaded.ElementAtOrDefault(index), entry, key);
        }
        else
            Assert.True(JToken.DeepEquals(stored, loaded), $"{key} has lost {stored.Path}: {stored} became {loaded}");
    }

    /// <summary>Checks that each of the resort's records gives back all that was stored.</summary>
    private GameDriver OpenResort(string save, int recordCount)
    {
        var game = Open(save);
        game.IsNewPlayer = false;
        var records = StoredRecords().Where(record => !record.Key.Contains("AutoChess")).ToDictionary();
        game.Load();
        game.EnterResort();

        // Each is read into a spare, since loading goes on to change the real ones.
        Assert.Equal(recordCount, records.Count);
        foreach (var (key, stored) in records.ExceptBy(s_keptElsewhere, record => record.Key))
        {
            var spare = (ILocalDataPersistable)game.Resolve<Container>().Create(RecordOf(game, key).GetType());
            spare.Populate(stored.ToString());
            AssertHolds(JObject.Parse(spare.SerializedData), stored, key);
        }
        return game;
    }

    private GameDriver Open(string save)
    {
        EarlierSave.Restore(save, m_folder.FullName);
        var game = new GameDriver(new LaunchOptions { DataDir = m_folder.FullName }) { IsNewPlayer = true };
        game.Sleep(EarlierSave.Age);
        return game;
    }

    private Dictionary<string, JObject> StoredRecords() =>
        JObject
            .Parse(File.ReadAllText(Path.Combine(m_folder.FullName, Preferences.FILE_NAME)))
            .Properties()
            .Where(entry => ((string)entry.Value!).StartsWith("{\"$type\"", StringComparison.Ordinal))
            .ToDictionary(entry => entry.Name, entry => JObject.Parse((string)entry.Value!));
}
