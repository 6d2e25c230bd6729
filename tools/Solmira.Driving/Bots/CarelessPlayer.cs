using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Shop;

namespace Solmira.Driving.Bots;

/// <summary>Buys the first card that it can and puts it anywhere. It never merges, casts or levels.</summary>
internal sealed class CarelessPlayer(GameDriver game, Hand hand, Random random) : IPlayer
{
    public bool ImproveTeam() => false;

    public bool Prepare()
    {
        var shop = game.Resolve<BattleShopManager>();
        var mana = game.Resolve<BattleManaManager>();
        var hero = shop.CurrentAvailableCharacters.Values.FirstOrDefault(hero =>
            shop.FindUnit(hero) is null && mana.HasEnoughtMana(mana.GetUnitCost(hero))
        );
        if (hero is null)
            return false;

        var free = game.Grid.AllNodes.Where(cell => !cell.IsEnemyNode && cell.IsAvailable()).ToList();
        hand.Drag($"Card {hero.Key}", free[random.Next(free.Count)]);
        return true;
    }

    public void Fight() { }
}
