using Newtonsoft.Json.Linq;
using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Events.Modules;
using Solmira.Resort.Trade.Algorithms;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Game.Tests.Resort.Trade;

public sealed class TradeLaneTests : IDisposable
{
    private const int DRAWS = 300;
    private const int MINT = 10;
    private const int MINT_TEA = 20;
    private const int LEMON = 14;
    private const int COCONUT_SOAP = 36;

    private readonly GameDriver m_game = GameDriver.InResort();

    private IItemManager Items => m_game.Resolve<IItemManager>();
    private TradeLane Post => Lane("trading_post");

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(1, "hibiscus hibiscus_cooler mint")]
    [InlineData(5, "coconut hibiscus hibiscus_cooler lemon lemonade mint mint_tea")]
    public void VisitorsAskForAllThatTheLevelOpensWithinTheirBudget(int level, string goods)
    {
        m_game.Levels.DebugPlayerLevelUp(level);
        var budget = ((WeightedItemsSelectionSinkAlgorithm)Post.SinkAlgorithm!).MaxWeightThreshold();

        var deals = Draw(() => Post.GetTrade().Requirements!.Cast<ItemRequirement>().ToList());

        Assert.Equal(goods, KeysOf(deals.SelectMany(deal => deal).Select(good => good.ItemId)));
        Assert.All(deals, deal => Assert.InRange(deal.Sum(good => good.Quantity), 1, budget - 1));
        Assert.All(deals, deal => Assert.Distinct(deal.Select(good => good.ItemId)));
    }

    [Fact]
    public void ShipsAskOnlyForWhatThePlayersOwnProducersMake()
    {
        m_game.Levels.DebugPlayerLevelUp(15);

        foreach (var lane in (string[])["cargo_ship_1_lane_1", "cargo_ship_1_lane_3"])
        {
            var boxes = Draw(() => Lane(lane).GetTradeRequeriment()!).SelectMany(deal => deal).Cast<ItemRequirement>();
            Assert.Equal("aloe hibiscus lavender mint", KeysOf(boxes.Select(box => box.ItemId)));
        }
    }

    [Fact]
    public void AGoodWeighsItsWholeTenMinutesAndItsInputs() =>
        Assert.Equal(
            [0, 0, 1, 6, 6, 0],
            Array.ConvertAll(
                ["mint", "lemonade", "vanilla", "vanilla_chai", "vanilla_candle", "planks"],
                key => Items.GetItem(key).TradingPostWeight
            )
        );

    [Fact]
    public void ThePostPaysTheGoodsAndTheLevelTimesALuckyTier()
    {
        m_game.Levels.DebugPlayerLevelUp(2);
        List<Requirement> order = [new ItemRequirement(MINT_TEA, 2)];

        var pay = Draw(() => Post.GetTradeReward(order)!);

        // Two teas at 12 and the level's 5 make 29, and that times 2.3 is 66.7. Their 6 experience and the
        // level's 2 make 8, and that times 1.3 is 10.4.
        Assert.Subset(new HashSet<int> { 77, 87, 97, 107, 134 }, pay.Select(CoinsOf).ToHashSet());
        Assert.Subset(
            new HashSet<int> { 12, 14, 15, 17, 21 },
            pay.Select(rewards => ((ExperienceReward)rewards[1]).Quantity).ToHashSet()
        );
        Assert.InRange(pay.Count(rewards => CoinsOf(rewards) == 87), DRAWS * 0.35, DRAWS * 0.55);
    }

    [Fact]
    public void VisitorsPayMoreForWhatIsMadeThanForAHerb()
    {
        for (var level = 2; level <= 25; level++)
        {
            m_game.Levels.DebugPlayerLevelUp(level);
            var herb = UsualPay(MINT, 1);
            Assert.True(
                level < 8 ? UsualPay(MINT_TEA, 3) > 3 * herb : UsualPay(COCONUT_SOAP, 1) > 1.6 * herb,
                $"At level {level}"
            );
        }

        int UsualPay(int item, int amount) =>
            Draw(() => CoinsOf(Post.GetTradeReward([new ItemRequirement(item, amount)])!)).Order().ElementAt(DRAWS / 2);
    }

    [Theory]
    [InlineData(MINT_TEA, "tea_house", 150)]
    [InlineData(LEMON, "tea_house", 100)]
    [InlineData(231, "", 100)]
    public void APowerupRaisesOnlyItsFactorysShareOfADeal(int item, string factory, int coins)
    {
        List<Reward> pay = [new ItemReward(1, 100), new ExperienceReward(7)];

        var raised = Post.GetNewRewardsWithBonus([new ItemRequirement(item, 3)], pay, factory, 1.5f)!;

        Assert.Equal(coins, CoinsOf(raised));
        Assert.Same(pay[1], raised[1]);
    }

    [Fact]
    public void CratesBringWhatTheNextLandAndStorageLack()
    {
        m_game.Give("axe", 2);
        m_game.Give("glass", 1);

        var crates = Draw(() => Lane("cargo_ship_1_lane_1").GetTradeRewardWithLevel(1)!.Cast<ItemReward>().Single());

        Assert.Equal("compass nails paint_bucket planks shears slabs", KeysOf(crates.Select(crate => crate.ItemId)));
        Assert.Equal(
            12,
            Lane("cargo_ship_1_lane_3")
                .GetTradeReward(DRAWS * 2)!
                .Cast<ItemReward>()
                .DistinctBy(crate => crate.ItemId)
                .Count()
        );
    }

    [Fact]
    public void ASurplusIsNoLikelierThanTheLeastNeededItem()
    {
        List<ItemRequirement> needs = [new(0, 10), new(1, 4), new(2, 2)];
        int[] held = [4, 6, 2];

        Assert.Equal(
            [13, 2, 3],
            NeedChoice.Weigh(needs, id => held[id], true).Select(item => MathF.Round(item.Percentagem * 18))
        );
        Assert.Equal(0, Assert.Single(NeedChoice.Weigh(needs, id => held[id], false)).ItemId);
    }

    [Theory]
    [InlineData(1, 5, 1, 2)]
    [InlineData(1, 5, 2, 12)]
    [InlineData(1, 5, 9, 20)]
    [InlineData(5, 5, 9, 2)]
    public void TokensGrowWithAnOrdersWeightBetweenTheirBounds(int minLevel, int maxLevel, int ices, int tokens)
    {
        TradeLaneCurrencyAcquisitionEventModuleData data = new()
        {
            BuildingKey = "trading",
            EventItemId = LEMON,
            Min1stScale = 2,
            Max1stScale = 20,
            MinLevel = minLevel,
            MaxLevel = maxLevel,
        };
        var module = (TradeLaneCurrencyAcquisitionEventModule)m_game.Resolve<IEventModuleFactory>().Create("1", data);
        Requirement[] order = [new ItemRequirement(Items.GetItem("vanilla_ice").Id, ices)];

        Assert.Equal(tokens, module.CalculateTokenReward(order, Post)!.Quantity);
        Assert.Null(module.CalculateTokenReward(order, Lane("cargo_ship_1_lane_1")));
    }

    private static List<T> Draw<T>(Func<T> draw) => [.. Enumerable.Range(0, DRAWS).Select(_ => draw())];

    private static int CoinsOf(List<Reward> rewards) => ((ItemReward)rewards[0]).Quantity;

    private TradeLane Lane(string key) => m_game.Resolve<TradeLanesManager>().GetTradeLaneByKey(key);

    private string KeysOf(IEnumerable<int> ids) =>
        string.Join(' ', ids.Distinct().Select(id => Items.GetItem(id).Key).Order());
}

/// <summary>The game with broken tables of trade.</summary>
public sealed class TradeLaneTableTests : IDisposable
{
    private const string LANES = "Failed to load tradelanes file";
    private const string MIXES = "Failed to get weighteditemsalgorithm";

    private static readonly Dictionary<string, (string Title, Action<OwnServer> Damage)> s_damages = new()
    {
        ["\"tradelanes\" is missing"] = (LANES, server => server.RemoveTable("tradelanes")),
        ["\"weighteditemsalgorithmparam\" is missing"] = (
            MIXES,
            server => server.RemoveTable("weighteditemsalgorithmparam")
        ),
        ["are too short"] = (
            LANES,
            server => server.EditTable("tradelanes", rows => rows[0]["sink_constants"] = "[5, 2]")
        ),
        ["\"mint\" is made by two jobs"] = (LANES, server => server.EditTable("factory", MakeMintTwice)),
    };

    private readonly OwnServer m_server = new();

    public static TheoryData<string> Reasons => [.. s_damages.Keys];

    public void Dispose() => m_server.Dispose();

    [Theory]
    [MemberData(nameof(Reasons))]
    public void ABrokenTableAsksForARetryAndLogsWhy(string reason)
    {
        s_damages[reason].Damage(m_server);
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;

        game.Tap("Resort");
        game.Until(s_damages[reason].Title);

        Assert.Contains(game.Errors, error => error.Message.Contains(reason));
    }

    [Fact]
    public void ALaneWithAnUnknownAlgorithmOffersNothing()
    {
        m_server.EditTable("tradelanes", rows => rows[0]["sink_algorithm"] = "Whim");
        using var game = GameDriver.Loaded(m_server.Launch);
        game.ToleratesErrors = true;

        game.EnterResort();

        Assert.Contains(game.Errors, error => error.Message.Contains("'WhimSinkAlgorithm'"));
        Assert.Equal((null, null), game.Resolve<TradeLanesManager>().GetTradeLaneByKey("trading_post").GetTrade());
    }

    private static void MakeMintTwice(JArray rows) => rows[0].SelectToken("levels.1[1].rewards[0]")!["p1"] = 10;
}
