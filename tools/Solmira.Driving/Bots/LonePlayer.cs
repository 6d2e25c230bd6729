using Solmira.Campaign.Battle.Mana;
using Solmira.Campaign.Battle.Shop;

namespace Solmira.Driving.Bots;

/// <summary>Buys and merges the cheapest hero alone, hides it in the back row, and leaves the fight to the spells.</summary>
internal sealed class LonePlayer(GameDriver game, Hand hand, Random random) : IPlayer
{
    private readonly Coach m_coach = new(game, hand, random, Habits.Good);
    private readonly Caster m_caster = new(game, hand, Habits.Good);

    public bool ImproveTeam() => m_coach.TryNewHero() || m_coach.LevelUp();

    public bool Prepare()
    {
        var shop = game.Resolve<BattleShopManager>();
        var mana = game.Resolve<BattleManaManager>();
        var heroes = shop.CurrentAvailableCharacters.Values.ToList();
        if (heroes.Find(hero => shop.FindUnit(hero) is not null) is { } lone)
            return shop.CanMergeUnit(lone) && hand.Tap($"Card {lone.Key}") && hand.Tap("Enhance");
        var cells = game.Grid.AllNodes.Where(cell => !cell.IsEnemyNode && cell.IsAvailable());
        hand.Drag($"Card {heroes.MinBy(mana.GetUnitCost)!.Key}", cells.MinBy(cell => cell.Index.X)!);
        return true;
    }

    public void Fight() => m_caster.Cast();
}
