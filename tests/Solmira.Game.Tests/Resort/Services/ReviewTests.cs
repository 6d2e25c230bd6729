using Solmira.Common.Platform.Reviews;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Levels;
using Solmira.Resort.Services.Reviews;

namespace Solmira.Game.Tests.Resort.Services;

public sealed class ReviewTests
{
    private const string QUESTION = "Are you enjoying your stay in Solmira?";

    [Fact]
    public void ALevelAsksAndAYesRunsTheReviewOnceButNotAgainTooSoon()
    {
        using var game = GameDriver.InResort();
        var outcomes = Outcomes(game);
        var level = game.Resolve<LevelUpManager>();
        var rewards = Enumerable
            .Range(1, level.MaxPlayerLevel)
            .Select(number => level.GetLevelRewards(number, LevelType.PlayerLevel))
            .First(row => row.Exists(reward => reward is RateMeReward));

        game.Resolve<IRewardService>().ForceClaim(rewards, null);
        game.Until(QUESTION);
        game.Tap("I love it!");
        game.Resolve<AppReviewManager>().AskReviewInApp();
        game.Until("Thank you!");
        game.Tap("Any time!");
        Assert.Equal([true], outcomes);

        game.Sleep(TimeSpan.FromMinutes(47));
        Assert.False(Asks(game));
        game.Sleep(TimeSpan.FromMinutes(1));
        Assert.True(Asks(game));
    }

    [Fact]
    public void ThreeReviewsInARunAreEnoughAndAnErrorCounts()
    {
        using var game = GameDriver.InResort();
        game.ToleratesErrors = true;
        var outcomes = Outcomes(game);
        var (reviews, store) = (game.Resolve<AppReviewManager>(), game.Resolve<LocalReviewStore>());

        Review(() => store.RequestError = ReviewErrorCode.PlayStoreNotFound);
        Review(() => (store.RequestError, store.LaunchError) = (default, ReviewErrorCode.ErrorLaunchingFlow));
        Assert.True(reviews.ShouldAskForReview());
        Review(() => store.LaunchError = default);

        Assert.Equal([false, false, true], outcomes);
        Assert.Equal(
            ["requestFlowOperation.Error] = PlayStoreNotFound", "launchFlowOperation.Error] = ErrorLaunchingFlow"],
            game.Errors.Select(error => error.Message.Split(".[")[^1])
        );
        Assert.False(reviews.ShouldAskForReview());

        void Review(Action prepare)
        {
            prepare();
            reviews.AskReviewInApp();
            game.Wait(0.1);
        }
    }

    [Fact]
    public void ABlockedLanguageIsNeverAskedAndAMisspeltOneIsPassedOver()
    {
        using var game = new GameDriver { ToleratesErrors = true };
        game.Server.Options.RemoteSettings["blocked_languages"] = "[Germn, 14]";
        game.Load();
        game.EnterResort();
        var reviews = game.Resolve<AppReviewManager>();

        foreach (var (language, mayAsk) in (ReadOnlySpan<(string, bool)>)[("", true), ("French", false), ("42", true)])
        {
            FennickPlayerPrefs.Set("debuger_language", language);
            Assert.Equal(mayAsk, reviews.ShouldAskForReview());
        }
        Assert.All(game.Errors, error => Assert.Contains("not defined in SystemLanguage", error.Message));

        FennickPlayerPrefs.Set("debuger_language", "Gullish");
        Assert.Equal(SystemLanguage.English, DeviceLanguage.Chosen);
    }

    private static List<bool> Outcomes(GameDriver game)
    {
        List<bool> outcomes = [];
        game.Resolve<SignalBus>().Subscribe<OnAppReviewSignal>(signal => outcomes.Add(signal.AppReviewSuccessfully));
        return outcomes;
    }

    private static bool Asks(GameDriver game)
    {
        game.Claim(new RateMeReward());
        game.Wait(0.5);
        return game.Resolve<ScreenManager>().IsShown<RateMeScreen>();
    }
}
