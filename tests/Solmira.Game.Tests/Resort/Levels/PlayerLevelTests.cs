using Corvane.Models.Entities;
using Corvane.SDK;
using Newtonsoft.Json.Linq;
using Solmira.Common.Tutorial;
using Solmira.Engine.Storage;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Avatars;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Levels.Celebrations;
using Solmira.Resort.UI.Cells;

namespace Solmira.Game.Tests.Resort.Levels;

public sealed class PlayerLevelTests
{
    private const int PURSE = 300;

    /// <summary>What level 2 pays.</summary>
    private const int PRIZE = 40;

    [Fact]
    public void TheMilestoneShowsTheWayToTheNextLevelAndTheNicknameAsWritten()
    {
        using var game = GameDriver.InResort();
        CorvaneSDK.Player.Player!.Nickname = "<size=99>Bo";
        game.GainXp(5);

        game.OpenMilestone();

        Assert.All(["5/40 XP", "Sun Lounger"], text => Assert.True(game.Sees(text), text));
        game.Wheel("Sun Lounger", -30);
        game.Until($"x{PRIZE}");
        var screen = game.Find<LevelUpMilestoneScreen>();
        Assert.Equal(("<size=99>Bo", true), (screen.m_nicknameText.Text, screen.m_nicknameText.Literal));
        Assert.Equal(0.125f, screen.m_xpBar.Value);
    }

    [Fact]
    public void ALevelIsPaidOnceByItsButtonAndTheNextFollowsInTheSameCells()
    {
        using var game = GameDriver.InResort();
        game.GainLevel();
        game.GainLevel();
        game.Wait(1.5);
        var screen = game.Find<LevelUpScreen>();
        var cells = screen.Node.FindAll<LevelUpRewardView>(includeInactive: true).Count;
        Assert.Equal(("2", true, PURSE), (screen.m_levelText.Text, screen.IsScreenReady, game.ResortCoins));
        Assert.All(["Sun Lounger", "Coins", "Gems", "Planks"], prize => Assert.True(game.Sees(prize), prize));

        var ok = game.See().Find("Ok")!.Point;
        game.Tap(ok);
        game.Tap(ok);
        game.Key(Key.Escape);
        game.Wait(1.5);

        Assert.Equal(("3", PURSE + PRIZE), (screen.m_levelText.Text, game.ResortCoins));
        Assert.Equal((true, false), (Has(game, FeatureKeys.TRADING_POST), Has(game, FeatureKeys.DAILY_TASK)));
        Assert.Equal(
            Math.Max(cells, screen.Node.FindAll<LevelUpRewardView>(includeInactive: true).Count),
            screen.m_scrollView.Content.Children.Count
        );
    }

    [Fact]
    public void ALevelAnnouncesNoFeatureThatBringsNothingToSee()
    {
        using var game = GameDriver.InResort();
        var rewards = game.Resolve<LevelUpManager>().GetLevelRewards(6, LevelType.PlayerLevel);
        Assert.Contains(rewards, reward => reward is FeatureUnlockReward { FeatureKey: FeatureKeys.PUSH_NOTIFICATION });

        var screen = game.Resolve<ScreenManager>().GetScreen<LevelUpScreen>();
        screen.Show(new(6, rewards));

        var cells = screen.Node.FindAll<LevelUpRewardView>().Select(cell => cell.m_bottomText.Text).ToList();
        Assert.Contains("Friends", cells);
        Assert.DoesNotContain("Reminders", cells);
    }

    [Fact]
    public void OneGainQueuesOnlyItsLastLevelAndARestartPaysWhatWasPassedOverButNotWhatWaits()
    {
        using var game = GameDriver.InResort();
        game.GainXp(40 + 65 + 7);
        Assert.Equal((3, 7), (game.Levels.CurrentLevel, game.Levels.CurrentXp));
        Assert.Equal([3], game.Levels.LevelsToCollectRewardsQueue);

        game.RestartInResort();

        Assert.Equal([3], game.Levels.LevelsToCollectRewardsQueue);
        Assert.Equal((true, false), (Has(game, FeatureKeys.TRADING_POST), Has(game, FeatureKeys.DAILY_TASK)));
        Assert.Equal((PURSE, 30, 8), (game.ResortCoins, game.Gems, game.Amount("planks")));
    }

    [Fact]
    public void TheIntroCountsAsWatchedFromTheLevelThatTheSettingsName()
    {
        using var server = new OwnServer();
        server.ChangeSettings("""{ "min_level_to_save": 2, "level_range_block_xp": "[]" }""");
        using var game = GameDriver.InResort(server.Launch);
        var intro = game.Resolve<CinematicAdapterForLoading>();
        Preferences.Current.SetInt("cinematic_was_watched", 0);

        game.GainXp(39);
        Assert.False(intro.IsCinematicWatched());
        game.GainXp(1);
        Assert.True(intro.IsCinematicWatched());
    }

    [Fact]
    public void ALessonsLockKeepsTheScreenBackUntilTheLessonEnds()
    {
        using var game = GameDriver.InResort();
        var locks = game.Resolve<LockManager>();
        locks.LockedScreenTypes = LockShowScreenTypes.Everything;
        game.GainLevel();
        game.Wait(1);
        Assert.False(game.Sees("Ok"));

        locks.LockedScreenTypes = LockShowScreenTypes.None;
        game.Resolve<SignalBus>().Fire(new OnCompleteTutorialSignal("lesson"));

        game.Until("Level up!");
    }

    [Fact]
    public void TheLastLevelIsPassedAndPaidAgainAndAgain()
    {
        using var game = GameDriver.InResort();
        game.Levels.DebugPlayerLevelUp(25);
        var coins = game.ResortCoins;
        for (var round = 1; round <= 2; round++)
        {
            Assert.True(game.Levels.AddXp(game.Levels.XpLeftToLevelUp, ActionType.Produce, ""));
            game.Until("Top level!");
            Assert.Equal("25", game.Find<LevelUpScreen>().m_levelText.Text);
            game.Wait(1.5);
            game.Tap("Ok");
            game.Wait(1.5);
            Assert.Equal(coins + 15_000 * round, game.ResortCoins);

            // As whenever the trading post sizes a deal.
            Assert.True(game.Resolve<LevelUpManager>().GetTpBalanceByCurrentPlayerLevel() > 0);
            Assert.Equal((25, 0), (game.Levels.CurrentLevel, game.Levels.CurrentXp));
        }
        game.OpenMilestone();
        Assert.True(game.Sees("0/12,000 XP") && game.Sees("x15,000"));
    }

    [Theory]
    [InlineData(100, 50, 0f, 120, 60)]
    [InlineData(0, 3, 0.25f, 200, 50)]
    [InlineData(100_000, 50_000, 0f, 80_000, 40_000)]
    public void AChangedTotalKeepsThePlayersShareOfTheLevel(
        int savedTotal,
        int held,
        float share,
        int total,
        int expected
    )
    {
        using var server = new OwnServer();
        server.Write("data/level up.json", $$"""[{ "level": 1, "experience": {{total}} }]""");
        using var game = GameDriver.InResort(server.Launch);
        (game.Levels.CurrentLevelXp, game.Levels.CurrentXp, game.Levels.CurrentProgression) = (savedTotal, held, share);

        game.RestartInResort();

        Assert.Equal((expected, total), (game.Levels.CurrentXp, game.Levels.CurrentLevelXp));
    }

    [Fact]
    public void ARewardAddedToAPassedLevelIsPaidOnce()
    {
        using var server = new OwnServer();
        using var game = GameDriver.InResort(server.Launch);
        game.GainLevel();
        game.Tap("Ok");
        var table = new Content.ContentFiles().Json("data/level up");
        ((JArray)table[1]!["rewards"]!).Add(
            JObject.Parse(
                """{ "$type": "ItemReward", "key": "late", "is_retroactive": true, "p1": 1, "quantity": 7 }"""
            )
        );
        server.Stop();
        server.Write("data/level up.json", table.ToString());
        server.Start();

        for (var start = 0; start < 2; start++)
        {
            game.RestartInResort();
            Assert.Equal((PURSE + PRIZE + 7, 8), (game.ResortCoins, game.Amount("planks")));
        }
    }

    [Fact]
    public void AnUpdateGivesItsGiftOnceAndANewPlayerGetsNone()
    {
        using var game = GameDriver.InResort();
        game.Wait(1);
        Assert.Equal(PURSE, game.ResortCoins);
        game.PretendOldVersion();

        for (var start = 0; start < 2; start++)
        {
            game.RestartInResort();
            game.Wait(1);
            Assert.Equal(PURSE + 250, game.ResortCoins);
        }
    }

    [Fact]
    public void LevelsAvatarAndTrackerReachTheServerAndComeBackToAWipedDevice()
    {
        using var game = GameDriver.InResort();
        game.GainXp(40 + 4);
        game.Tap("Ok");
        game.Ranks.DebugSetResortLevel(4);
        var avatars = game.Resolve<ProfileAvatarManager>();
        game.Resolve<ProfileAvatarPersistence>().SetPlayerAvatar(avatars.GetProfileDataById(1)!);
        game.Wait(60);
        game.SaveOnServer();
        AttributeItem[]? sent = null;
        CorvaneSDK.AttributesController.GetPlayerAttributes(response => sent = response.Attributes, null);
        game.Until(() => sent is not null);
        Assert.Equal(
            [("avatar_id", 1), ("current_level", 2), ("current_resort_level", 4)],
            sent!.Select(one => (one.Name, (int)one.Value)).Order()
        );

        game.RestartWithoutPreferences();
        game.Load();
        game.EnterResort();

        Assert.Equal((2, 4, 4), (game.Levels.CurrentLevel, game.Levels.CurrentXp, game.Ranks.CurrentLevel));
        Assert.Equal((PURSE + PRIZE, true), (game.ResortCoins, Has(game, FeatureKeys.TRADING_POST)));
        Assert.Equal("female_profile", game.Resolve<ProfileAvatarManager>().PlayerAvatarKey);
        Assert.Equal(["male_profile", "female_profile"], game.Resolve<ProfileAvatarPersistence>().GetPlayerAvatars());
        var tracker = Assert.Single(game.Resolve<TrackerService>().TrackerByLevel).Value;
        Assert.Equal((2, PRIZE, 3), (tracker.Level, tracker.SoftCurrencyWon, tracker.HardCurrencyWon));
        Assert.InRange(tracker.Time, 60, 70);
    }

    [Fact]
    public void TheAvatarDotStaysLitWhileOneIsUnseenOrForSale()
    {
        using var game = GameDriver.InResort();
        var (avatars, owned) = (game.Resolve<ProfileAvatarManager>(), game.Resolve<ProfileAvatarPersistence>());
        foreach (var key in owned.GetPlayerAvatars())
            owned.AddViewedProfile(key);
        Assert.True(avatars.HasNotification());

        foreach (var row in avatars.ProfileAvatarDatas.Where(row => row.Price > 0))
            owned.AddViewedProfile(row.Key);
        Assert.False(avatars.HasNotification());

        owned.AddNewProfileAvatar("avatar_teapot");
        Assert.True(avatars.HasNotification());
    }

    [Theory]
    [InlineData("level up", "[]")]
    [InlineData("resort level", """[{ "level": 1, "experience": 0 }]""")]
    public void AnUnusableTableEndsInTheRetryDialogAndSavesNothing(string table, string rows)
    {
        using var server = new OwnServer();
        server.Write($"data/{table}.json", rows);
        using var game = GameDriver.Loaded(server.Launch);
        game.ToleratesErrors = true;

        game.Tap("Resort");
        game.Until("Failed to load level up file");
        game.Wait(60);

        Assert.True(game.Sees("Retry"));
        Assert.False(game.Resolve<PlayerManager>().ReadyToPopulate);
        Assert.False(game.Resolve<ProfileAvatarPersistence>().ReadyToPopulate);
    }

    private static bool Has(GameDriver game, string feature) =>
        game.Resolve<FeatureManager>().IsFeatureUnlocked(feature);
}
