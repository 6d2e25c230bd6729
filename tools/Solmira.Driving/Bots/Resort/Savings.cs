using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Driving.Bots.Resort;

/// <summary>The coins and materials put by for what matters most: land, ruins, factories and what quests ask for.</summary>
internal sealed class Savings
{
    private readonly GameDriver m_game;
    private readonly Dictionary<int, int> m_putBy = [];

    public Savings(GameDriver game)
    {
        m_game = game;
        List<List<Requirement>> projects =
        [
            .. game.LandOnOffer.Select(land => land.Requirements),
            .. game.Ships.Where(ship => !ship.IsUnlocked).Select(ship => ship.CargoShipTradeLane.UnlockRequirements),
            .. game.Catalogue.Where(Matters).Except(game.StoryWares).Select(game.CostOf),
            .. from building in game.Standing
            where building.IsBuying || (!building.IsUpgrading && Matters(building))
            select building.CurrentUpgradeRequirements ?? [],
        ];
        foreach (var project in projects.Where(game.HasLevelsFor))
        {
            // There is time to earn the coins while materials are missing.
            var materials = project.SummedItems().Where(part => part.ItemId != Glances.COINS).ToList();
            PutBy(game.CanPay(materials) ? project.SummedItems() : materials);
        }
        foreach (var ware in game.StoryWares)
            PutBy(game.CostOf(ware).SummedItems());
    }

    public int this[int itemId] => m_putBy.GetValueOrDefault(itemId);

    public bool Matters(IShopItem item) => item.Category == ShopItemCategory.Factories || m_game.IsAskedFor(item.Key);

    public bool Matters(IBuilding building) => building.IsLocked || m_game.IsAskedFor(building.ModelKey);

    /// <summary>Whether it can be paid from what is not put by; or at all, if it matters.</summary>
    public bool Allow(IEnumerable<Requirement> cost, bool matters = false) =>
        m_game.CanPay(cost)
        && (
            matters
            || cost.SummedItems()
                .All(part => m_game.Storage.GetItemAmount(part.ItemId) - part.Quantity >= this[part.ItemId])
        );

    /// <summary>Whether it takes less than a quarter of the coins that are not put by.</summary>
    public bool IsSmallChange(IEnumerable<Requirement> cost) =>
        cost.SummedItems().Where(part => part.ItemId == Glances.COINS).Sum(part => part.Quantity) * 4
        < m_game.ResortCoins - this[Glances.COINS];

    private void PutBy(IEnumerable<ItemRequirement> cost)
    {
        foreach (var part in cost)
            m_putBy[part.ItemId] = this[part.ItemId] + part.Quantity;
    }
}
