using Solmira.Resort.Economy.Features;

namespace Solmira.Lab.Gallery.Sections.Resort;

/// <summary>A tea fair from its icon to its result, and the events around it.</summary>
internal sealed class FairPages : IGallerySection
{
    public IEnumerable<GalleryPage> Pages() => [GalleryPage.Tour("resort/fair", Tour)];

    private static void Tour(GameDriver game, Action<string> shoot)
    {
        game.Load();
        game.HasEvents = true;
        game.EnterResort();
        game.Resolve<FeatureManager>().UnlockNewFeature(FeatureKeys.EVENT);
        game.AwaitEvents();
        var fair = game.Contest;
        game.OpenEvent();
        game.ShowEventTab("Leaderboard");
        shoot("join");
        game.LeaveEvent();
        game.EarnTokens(320);
        game.OpenEvent();
        game.ClaimMilestone(0);
        game.Wait(2);
        shoot("milestones");
        game.Tap("ToTopPrize");
        game.Wait(0.6);
        shoot("top-prize");
        game.ShowEventTab("Leaderboard");
        game.Sleep(TimeSpan.FromHours(30));
        game.TapEventTab("Leaderboard");
        shoot("waiting");
        game.Wait(0.6);
        shoot("champions");
        game.Wheel("Ranks", -7);
        game.Wait(1);
        shoot("competitors");
        game.LeaveEvent();
        game.OpenMail();
        shoot("banner");
        game.Key(Key.Escape);
        game.Wait(0.6);

        var booster = game.StartOfflineEvent("booster", 60);
        game.OpenEvent(game.EventIcons[^1].Event);
        shoot("icons");
        game.OpenEvent(booster);
        shoot("booster");
        game.LeaveEvent();

        game.EarnTokens(300);
        game.SleepUntil(fair.DateRange.End);
        game.OpenResult(fair);
        shoot("result");
        game.ClaimResult();
        var festival = game.Contest;
        game.EarnTokens(9000);
        game.SleepUntil(festival.DateRange.End);
        game.OpenResult(festival);
        shoot("first");
    }
}
