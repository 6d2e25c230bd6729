using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Selection;
using Solmira.Campaign.Battle.Shop;
using Solmira.Campaign.BattleMeta.Campaign;
using Solmira.Campaign.BattleMeta.Campaign.Map;

namespace Solmira.Game.Tests.Campaign.BattleMeta;

/// <summary>Services are called in the order of their bindings, and some rely on it.</summary>
public sealed class InstallerOrderTests
{
    [Fact]
    public void TheShopSubscribesToTapsBeforeTheSelection() =>
        AssertCalledInOrder<IInitializable>(typeof(BattleShopManager), typeof(UnitSelectionManager));

    [Fact]
    public void TheFirstUnlocksComeBeforeTheDeckAndTheMap() =>
        AssertCalledInOrder<IOnLoadComplete>(
            typeof(StageManager),
            typeof(DeckService),
            typeof(PreBattleSharedInfo),
            typeof(MapManager)
        );

    private static void AssertCalledInOrder<TContract>(params Type[] expected)
        where TContract : class
    {
        using var game = new GameDriver();
        game.Load();

        var services = game.Runtime.Scenes.Active.Container.ResolveAll<TContract>();

        Assert.Equal(expected, services.Select(service => service.GetType()).Where(expected.Contains));
    }
}
