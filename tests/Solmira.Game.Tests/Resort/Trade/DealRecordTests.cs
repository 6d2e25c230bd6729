using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Trade;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class DealRecordTests
{
    [Fact]
    public void SavedDealsComeBackWithTheirKindsAndTimesAndAMissingVisitorIsRolled()
    {
        using var game = GameDriver.InResort();
        var (json, clock) = (game.Resolve<IJsonNetConverter>(), game.Resolve<ITimeManager>());
        List<Deal> deals =
        [
            new TradeDeal(3, [new ItemReward(1, 20)], [new ItemRequirement(10, 2)], 60, clock.UtcNow, 7, 4, 1, true),
            new SkipableDeal(2, 90, clock.UtcNow, 5),
        ];
        var saved = json.Serialize(deals);

        var loaded = json.Deserialize<List<Deal>>(saved)!;

        Assert.Equal(saved, json.Serialize(loaded));
        var (deal, skipped) = ((TradeDeal)loaded[0], (SkipableDeal)loaded[1]);
        Assert.False(deal.IsUnlocked(clock));
        game.Sleep(TimeSpan.FromSeconds(61));
        Assert.Equal((true, false), (deal.IsUnlocked(clock), skipped.IsCompleted(clock)));
        skipped.SpeedUp();
        Assert.True(json.Deserialize<SkipableDeal>(json.Serialize(skipped))!.IsCompleted(clock));

        var visitors = Enumerable.Range(0, 100).Select(_ => json.Deserialize<TradeDeal>("{}")!.VisitorId);
        Assert.Equal([0, 1, 2, 3, 4, 5], visitors.Distinct().Order());
    }
}
