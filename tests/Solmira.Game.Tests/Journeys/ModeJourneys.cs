using Solmira.Common.Tutorial;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Features;

namespace Solmira.Game.Tests.Journeys;

/// <summary>Two scenes and one save.</summary>
public sealed class ModeJourneys
{
    [Fact]
    public void EachModeKeepsItsOwnPurseAndTheResortKnowsTheCampaignsRecord()
    {
        using var game = GameDriver.InResort();
        var coins = game.ResortCoins + 70;
        game.Give("soft_currency", 70);
        game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.GUILD);

        game.LeaveResort();
        game.Visit("Play", "Start");
        game.DecideStage(isWon: true);
        game.Visit("Home", "Continue");
        game.EnterResort();
        game.RestartInResort();
        game.Visit("Battle");

        Assert.All(["Matches Played: 1", "Wins: 1", "Losses: 0"], count => Assert.True(game.Sees(count), count));
        Assert.Equal(coins, game.ResortCoins);
        Assert.True(game.Resolve<FeatureManager>().IsFeatureUnlocked(FeatureKeys.GUILD));
    }

    [Fact]
    public void AResortThatCannotBeBuiltLeadsBackToTheMapWithAWord()
    {
        using var game = GameDriver.Loaded();
        game.ToleratesErrors = true;
        game.Runtime.Scenes.Register(SceneNames.CITY, _ => throw new FileNotFoundException("island.txt"));
        game.Runtime.Scenes.Load(SceneNames.CITY);
        game.LoadUntil("The resort did not open");
        game.Tap("Confirm");
        game.Tap("Play");
        game.Until("Start");
    }

    [Fact]
    public void NothingHoldsASceneThatWasLeft()
    {
        using var game = GameDriver.Loaded();
        var scenes = new List<WeakReference>();
        game.Runtime.Scenes.SceneLoaded += scene => scenes.Add(new(scene));

        for (var i = 0; i < 2; i++)
        {
            game.EnterResort();
            ShakeForLong(game);
            game.LeaveResort();
        }
        game.Visit("Play", "Start");
        game.Wait(5);
        game.DecideStage(isWon: true);
        game.Visit("Home", "Continue");
        game.EnterResort();

        // The pointer knows what it pressed last.
        game.Tap("Battle");
        game.Until("Play");
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();

        Assert.Equal([false, false, false, false, true], scenes.ConvertAll(scene => scene.IsAlive));
    }

    [Fact]
    public void WithTheServerStoppedBothWaysWorkAndItGetsEverythingOnceItIsBack()
    {
        using var server = new OwnServer();
        using var game = GameDriver.Loaded(server.Launch);
        game.ToleratesErrors = true;
        server.Stop();

        game.EarnCoins();
        var ledger = Ledger.Of(game);
        game.EnterResort();
        var cell = game.FreeLand(1, 1);
        var (tree, coins) = (game.BuyBuilding("palm", cell).Id, game.ResortCoins);
        game.LeaveResort();
        Assert.Equal(ledger, Ledger.Of(game));

        server.Start();
        game.EnterResort();
        Assert.Equal((tree, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
        game.LeaveResort();
        game.Wait(5);
        game.RestartWithoutPreferences();
        game.Load();
        Assert.Equal(ledger, Ledger.Of(game));
        game.EnterResort();
        Assert.Equal((tree, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
        Assert.DoesNotContain(game.Errors, error => error.Exception is not null);
    }

    [Theory]
    [InlineData("building", "Failed to load buildings file")]
    [InlineData("neighborhood", "Failed to load neighborhood file")]
    public void AMissingTableGivesItsDialogAndRetryGoesOn(string table, string title)
    {
        using var game = GameDriver.InResort();
        var (buildings, coins) = (game.Placed.ConvertAll(placed => placed.Guid), game.ResortCoins);
        game.LeaveResort();
        var cache = Path.Combine(game.DataDir, "cache");
        var file = Directory.GetFiles(cache, $"{table}.json", SearchOption.AllDirectories).Single();
        File.Move(file, $"{file}.away");
        (game.ToleratesErrors, game.FramesPerSecond) = (true, 10);

        game.Tap("Resort");
        game.Until(title, 90);
        File.Move($"{file}.away", file);
        game.Wait(1);
        game.Tap("Retry");
        game.Until("Build");

        Assert.Equal(buildings.Order(), game.Placed.Select(placed => placed.Guid).Order());
        Assert.Equal(coins, game.ResortCoins);
        Assert.All(game.Errors, error => Assert.True(error.Exception is InvalidDataException or LoadingException));
    }

    [Fact]
    public void ATreeAndAWonStageOutlastARestartAndTheLossOfTheDevicesSave()
    {
        using var game = GameDriver.NewPlayer();
        game.FollowLessons();
        var lessons = game.Resolve<TutorialPersistence>().CompletedTutorials.ToList();
        game.IsNewPlayer = false;
        game.RestartInResort();
        var (cell, purse) = (game.FreeLand(1, 1), game.ResortCoins);
        game.StartBuying("palm");
        game.SendTo(cell);
        game.Tap("Confirm");
        var (tree, coins) = (game.ViewAt(cell)!.Building!.Id, game.ResortCoins);
        Assert.InRange(coins, 0, purse - 1);
        game.Key(Key.Escape);
        game.LeaveResort();

        var before = Ledger.Of(game);
        game.Visit("Play", "Start");
        game.DecideStage(isWon: true);
        game.Visit("NextStage", "Continue", "Continue", "Back");
        var ledger = Ledger.Of(game);
        Assert.Equal(before.StagesCleared + 1, ledger.StagesCleared);
        Assert.NotEmpty(lessons);
        ExpectAll();

        game.Restart();
        ExpectAll();

        game.Wait(5);
        game.RestartWithoutPreferences();
        ExpectAll();

        void ExpectAll()
        {
            game.Load();
            Assert.Equal(ledger, Ledger.Of(game));

            // In memory the driver counts every lesson as finished by now.
            var saved = game.Resolve<ILocalDataSaver>().GetString(game.Resolve<TutorialPersistence>().Key, "");
            Assert.All(lessons, lesson => Assert.Contains(lesson, saved));
            game.EnterResort();
            Assert.Equal((tree, coins), (game.ViewAt(cell)?.Building?.Id, game.ResortCoins));
            game.Tap("Battle");
            game.Until($"Wins: {ledger.Wins}");
        }
    }

    [Fact]
    public void TheBattleButtonIsAwayWhileItsScreenIsOpen()
    {
        using var game = GameDriver.InResort();

        game.Tap("Battle");
        game.Until("Matches Played: 0");
        Assert.Null(game.Runtime.Scenes.FindByName("Battle"));

        game.Tap("Close");
        game.Until("Battle");
    }

    private static void ShakeForLong(GameDriver game) =>
        game.Resolve<ShakeMotionService>()
            .Shake(new(1, shakeDuration: 60, null, game.Runtime.Scenes.Active.Root), ShakeType.DEFAULT);
}
