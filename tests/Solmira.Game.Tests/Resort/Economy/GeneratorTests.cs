using Solmira.Game.Tests.Common.Startup;
using Solmira.Resort.Economy.Generators;
using static Solmira.Resort.Economy.Generators.ItemGeneratorSource;

namespace Solmira.Game.Tests.Resort.Economy;

public sealed class GeneratorTests : IDisposable
{
    private static readonly ItemGenerator s_certain = new(1, Actor, 0, 60, 1, 1, 101, 101, 4, 4, 10, false);

    private readonly GameDriver m_game = GameDriver.InResort();

    private ItemGeneratorManager Generators => m_game.Resolve<ItemGeneratorManager>();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void ASupplyRunsOutAndWhatIsGivenBackCanBeHadAgain()
    {
        Generators.Load([s_certain]);

        Assert.Equal([4, 4], [HandOut(), HandOut()]);
        Assert.Equal(4, Generators.GetItemRewardWithoutRemoveItem(Actor, 7)!.Quantity);
        Assert.Equal(2, HandOut());
        Assert.Equal((null, -1, 0), Generators.GetItemRewardWithGenerator(Actor, 7));
        Assert.Null(Generators.GetItemGeneratorByItemId(60));

        Generators.ReturnItemGenerator(1, 1);
        Generators.ReturnItemGeneratorByItemId(60, 50);
        Assert.Equal([4, 4, 2, 0], [HandOut(), HandOut(), HandOut(), HandOut()]);

        int HandOut() => Generators.GetItemReward(Actor, 7)?.Quantity ?? 0;
    }

    [Fact]
    public void CandidatesGoBySourceAndLevelAndTheChanceGrowsWithTheLevel()
    {
        var growing = s_certain with
        {
            Id = 2,
            Source = Neighborhood,
            MinLevel = 5,
            MaxLevel = 15,
            MinChance = 10,
            MaxChance = 50,
        };
        Generators.Load([
            s_certain with
            {
                Id = 3,
                Source = Fixable,
                SourceParameter = 8,
                MinLevel = 3,
            },
            growing,
            s_certain,
        ]);

        Assert.Empty(Generators.GetItemGenerators(Fixable, 9, playerLevel: 9));
        Assert.Equal([1, 3], Generators.GetItemGenerators(Fixable, 9, Actor, 8, 9).Select(row => row.Id));
        foreach (var (level, percent) in new[] { (4, 0), (5, 9), (10, 29), (20, 49) })
        {
            var hits = Enumerable
                .Range(0, 4000)
                .Count(_ => Generators.GetItemGeneratorItemQuantity(Neighborhood, 1, level).Found);
            Assert.InRange(hits / 40, percent - 3, percent + 3);
        }
    }

    [Fact]
    public void AnEarnedGeneratorAndItsUseReachAnotherDeviceAndAreNotRefilled()
    {
        const int ORCHIDS = 15;
        Assert.Null(Generators.GetItemGeneratorById(ORCHIDS));
        Earn();
        m_game
            .Resolve<ItemGeneratorPersistence>()
            .SetItemGeneratorPersistence(Generators.GetItemGeneratorById(ORCHIDS)!, 3);
        Earn();

        m_game.Wait(4);
        m_game.SaveOnServer();
        m_game.RestartWithoutPreferences();
        m_game.Load();
        m_game.EnterResort();
        Earn();

        var earned = Assert.Single(Generators.ItemGenerators, generator => generator.Id == ORCHIDS);
        Assert.Equal(3, m_game.Resolve<ItemGeneratorPersistence>().GetItemGeneratorUsedQuantity(earned));

        void Earn() => m_game.Resolve<IRewardService>().Claim(new ItemGeneratorElementReward(ORCHIDS), null);
    }
}
