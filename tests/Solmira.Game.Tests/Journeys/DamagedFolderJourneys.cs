using Corvane.SDK;
using Newtonsoft.Json;
using Solmira.Campaign.Battle.Deck;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Backend;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Hosting;

namespace Solmira.Game.Tests.Journeys;

/// <summary>Something happens to a real data folder between two starts, and no progress is lost.</summary>
public sealed partial class DamagedFolderJourneys
{
    private const int SHELLS = 7;
    private const string BROKEN = """{ "m_items": { "seashell": [""";

    private static readonly Dictionary<string, Action<string>> s_damages = new()
    {
        ["database deleted"] = folder => Directory.Delete(Path.Combine(folder, "server"), recursive: true),
        ["database emptied"] = folder => File.WriteAllText(Path.Combine(folder, "server", "corvane.db"), ""),
        ["database overwritten"] = folder => File.WriteAllText(Path.Combine(folder, "server", "corvane.db"), BROKEN),
        ["database cut"] = folder => Cut(Path.Combine(folder, "server", "corvane.db")),
        ["stray character in the id"] = folder => Edit(IdFile(folder), id => id.Insert(5, "?")),
        ["digit of the id lost"] = folder => Edit(IdFile(folder), id => id[1..]),
        ["id deleted"] = folder => File.Delete(IdFile(folder)),
        ["all but the server's deleted"] = folder => Directory.GetFiles(folder).ToList().ForEach(File.Delete),
        ["record missing"] = folder => EditSave(folder, save => save.Remove(SaveProbe.KEY)),
        ["record cut"] = folder => EditSave(folder, save => save[SaveProbe.KEY] = BROKEN),
        ["cache's version emptied"] = folder => File.WriteAllText(Cached(folder, "latest.txt"), ""),
        ["cached table cut"] = folder => Edit(Cached(folder, "battlestages.json"), table => table[..99]),
        ["cached table missing"] = folder => File.Delete(Cached(folder, "battlestages.json")),
    };

    public static TheoryData<string> Damages => [.. s_damages.Keys];

    [Theory]
    [MemberData(nameof(Damages))]
    public void PlayGoesOnAndBothCopiesHoldTheSave(string damage)
    {
        using var game = Played(out var account);

        s_damages[damage](game.DataDir);
        game.ToleratesErrors = damage.EndsWith("id") || damage.EndsWith("id lost");
        game.Restart();
        game.Load();
        game.Wait(4);

        Assert.Equal((SHELLS, SHELLS, SHELLS), (game.Shells, game.ShellsOnDevice, game.ShellsOn(game.Server)));
        Assert.True(game.Sees("Play"));
        Assert.Equal(!damage.StartsWith("database"), account == game.PlayerId);
    }

    [Fact]
    public void ADatabaseThatIsDamagedWhileTheGameRunsIsReplacedAtTheNextStart()
    {
        using var game = GameDriver.Loaded();
        s_damages["database cut"](game.DataDir);
        game.ToleratesErrors = true;
        game.FindShells(SHELLS);
        game.Wait(70);

        game.Restart();
        game.ToleratesErrors = false;
        game.Load();
        game.Wait(4);

        Assert.Equal((SHELLS, SHELLS), (game.Shells, game.ShellsOn(game.Server)));
    }

    [Fact]
    public void ADamagedIdIsKeptAndStillNamesItsAccountIfItCan()
    {
        using var game = Played(out var account);
        Edit(IdFile(game.DataDir), id => id + "?");
        var damaged = File.ReadAllText(IdFile(game.DataDir));

        game.ToleratesErrors = true;
        game.Restart();
        game.Load();

        Assert.Equal(account, game.PlayerId);
        Assert.Equal(damaged, File.ReadAllText(Assert.Single(Directory.GetFiles(game.DataDir, "device-id.damaged*"))));
        Assert.DoesNotContain(game.Log, entry => entry.Message.Contains(damaged[..8]));
    }

    [Fact]
    public void ARecordThatNobodyCanReadIsSetAsideBeforeItIsReplaced()
    {
        using var game = Played();
        Directory.Delete(Path.Combine(game.DataDir, "server"), recursive: true);
        EditSave(game.DataDir, save => save[SaveProbe.KEY] = BROKEN);

        game.ToleratesErrors = true;
        game.Restart();
        game.Load();
        game.Tap("Confirm");
        Assert.False(game.Sees("Your save was damaged"));
        game.FindShells(1);
        game.SaveOnServer();

        Assert.Contains(
            game.Errors,
            error => error.Message.StartsWith($"Error populating persistence: {SaveProbe.KEY}")
        );
        Assert.Contains(BROKEN, SetAsideIn(game));
    }

    [Fact]
    public void ThePlayerIsToldOfASaveThatIsLostAsAWhole()
    {
        using var game = Played();
        Directory.Delete(Path.Combine(game.DataDir, "server"), recursive: true);
        foreach (var file in Directory.GetFiles(game.DataDir, $"{Preferences.FILE_NAME}*"))
            File.WriteAllText(file, BROKEN);

        game.Restart();
        game.Load();

        Assert.True(game.Sees("Your save was damaged"));
        Assert.Equal(BROKEN, File.ReadAllText(Path.Combine(game.DataDir, $"{Preferences.FILE_NAME}.damaged")));
    }

    [Fact]
    public void EachBackendKeepsItsOwnSave()
    {
        using var other = new OwnServer();
        using var home = Played();

        foreach (
            var (server, before, found) in new[]
            {
                (other.Launch.Server, 0, 2),
                (null, SHELLS, 1),
                (other.Launch.Server, 2, 0),
            }
        )
        {
            using var game = GameDriver.Loaded(new LaunchOptions { DataDir = home.DataDir, Server = server });
            Assert.Equal(before, game.Shells);
            game.FindShells(found);
        }
    }

    [Fact]
    public void AFolderOnlyEverUsedWithAServerKeepsItsSavesWithoutTheNoteOfItsFirstBackend()
    {
        using var other = new OwnServer();
        using var first = GameDriver.Loaded(other.Launch);
        first.FindShells(SHELLS);
        first.Quit();

        foreach (
            var (server, forgets, shells) in new[]
            {
                (other.Launch.Server, true, SHELLS),
                (null, false, 0),
                (null, true, 0),
            }
        )
        {
            if (forgets)
                File.Delete(Path.Combine(first.DataDir, "first-backend"));
            using var game = GameDriver.Loaded(new LaunchOptions { DataDir = first.DataDir, Server = server });
            Assert.Equal(shells, game.Shells);
        }
    }

    [Fact]
    public void ASaveThatHasLostItsTimeIsSetAsideBeforeTheServersReplacesIt()
    {
        using var game = Played();
        EditSave(game.DataDir, save => (save[ScheduledSaver.LAST_SAVE_KEY], save[SaveProbe.KEY]) = ("", "unsent"));

        game.Restart();
        game.Load();

        Assert.Contains(SetAsideIn(game), text => text.Contains("unsent"));
    }

    [Fact]
    public void DeletingTheAccountStillWipesTheDevice()
    {
        using var game = Played();
        game.Restart();
        game.Load();
        game.Saver.LockSave();
        var isDeleted = false;
        game.Resolve<PlayerPersistenceManager>().DeletePlayer(_ => isDeleted = true);
        game.Until(() => isDeleted, 5);

        game.Restart();
        game.Load();

        Assert.Equal(0, game.Shells);
    }

    [Theory]
    [InlineData("the answer is lost")]
    [InlineData("the player quits while waiting")]
    [InlineData("the mark comes after the login")]
    public void AStaleCopyNeverOverwritesANewerSave(string mishap)
    {
        using var wire = new WireServer { Status = 500 };
        using var game = Played(out var account);
        EditSave(game.DataDir, save => save[SaveProbe.KEY] = """{ "m_items": { "seashell": 1 } }""");
        game.ToleratesErrors = true;
        game.Restart();
        if (mishap == "the mark comes after the login")
            game.PlayOnUntil(() => CorvaneSDK.Player.Player is not null);
        game.Server.MarkSaveOutdated(account);

        if (mishap == "the answer is lost")
        {
            using (new Detour(game, "/sync", wire.Address))
                game.LoadUntil("Failed to load persistence");
            game.Tap("Retry");
        }
        else if (mishap == "the player quits while waiting")
        {
            var sync = new Detour(game, "/sync") { IsHolding = true };
            game.PlayOnUntil(() => sync.Count > 0);
            game.Wait(1);
            game.Restart();
        }
        game.Load();
        game.SaveOnServer();

        Assert.Equal((SHELLS, SHELLS), (game.Shells, game.ShellsOn(game.Server)));
        Assert.Contains(SetAsideIn(game), text => text.Contains("seashell"));
    }

    [Fact]
    public void AHeroWonJustBeforeQuittingLeavesTheTeamOfFive()
    {
        using var game = GameDriver.Loaded();
        foreach (var stage in Enumerable.Range(1, 4))
            game.Resolve<Solmira.Campaign.Battle.Rounds.BattleStageManager>().ClaimStageReward($"stage_fp_0{stage}");
        var team = game.Resolve<DeckService>().GetPlayerDeckAsUnitData().ConvertAll(hero => hero.Key);
        game.Resolve<Solmira.Campaign.Battle.Progress.StagePersistence>().SetUnclaimedStage("stage_fp_05");

        game.Restart();
        game.Load();

        var deck = game.Resolve<DeckService>();
        Assert.Equal(
            (DeckService.DECK_SIZE, DeckService.DECK_SIZE + 1),
            (team.Count, deck.AllUnlockedCharacters.Count)
        );
        Assert.Equal(team, deck.GetPlayerDeckAsUnitData().ConvertAll(hero => hero.Key));
    }

    private static GameDriver Played() => Played(out _);

    private static GameDriver Played(out string account)
    {
        var game = GameDriver.Loaded();
        game.FindShells(SHELLS);
        game.SaveOnServer();
        account = game.PlayerId;
        game.Quit();
        return game;
    }

    private static string IdFile(string folder) => Path.Combine(folder, DeviceIdentity.FILE_NAME);

    private static string Cached(string folder, string name) =>
        Directory.GetFiles(Path.Combine(folder, "cache", "content", "game_data"), name, SearchOption.AllDirectories)[0];

    private static IEnumerable<string> SetAsideIn(GameDriver game) =>
        Directory.GetFiles(Path.Combine(game.DataDir, SetAside.FOLDER)).Select(File.ReadAllText);

    private static void Cut(string file)
    {
        using var stream = File.OpenWrite(file);
        stream.SetLength(9999);
    }

    private static void Edit(string file, Func<string, string> change) =>
        File.WriteAllText(file, change(File.ReadAllText(file)));

    private static void EditSave(string folder, Action<Dictionary<string, string>> change) =>
        Edit(
            Path.Combine(folder, Preferences.FILE_NAME),
            text =>
            {
                var save = JsonConvert.DeserializeObject<Dictionary<string, string>>(text)!;
                change(save);
                return JsonConvert.SerializeObject(save);
            }
        );
}
