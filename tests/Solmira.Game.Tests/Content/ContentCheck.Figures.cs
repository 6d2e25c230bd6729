using System.Text.RegularExpressions;
using Solmira.Campaign.Battle.Grid;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Construction;
using Solmira.Resort.Shop.Purchases;

namespace Solmira.Game.Tests.Content;

// Whether the figures that the player is told are those of the tables.
internal sealed partial class ContentCheck
{
    [GeneratedRegex(@"\d+(\.\d+)?%?")]
    private static partial Regex FigureInText { get; }

    private void CheckFigures()
    {
        foreach (var hero in m_heroes)
        {
            var stats = hero.UnitStatsList[0];
            var text = $"battle.skill.{hero.Key}";
            CheckFigures($"{text}_special_description", stats.SpecialAttackKey, stats.SpecialAttackTriggerParameter);
            CheckFigures($"{text}_ultimate_description", stats.UltimateAttackKey);
        }
        foreach (var enemy in m_enemies)
            CheckFigures($"unit.{enemy.PrefabKey}.description", enemy.UnitStatsList[0].UltimateAttackKey);
        CheckFigures("grid_modifier.bomb.description", GridModifierKeys.BOMB_SKILL);
        CheckFigures("grid_modifier.burningground.description", GridModifierKeys.BURN_SKILL);
        CheckFigures("grid_modifier.energyboost.description", GridModifierKeys.ENERGY_BOOST_SKILL);
        foreach (var spell in m_spells)
        {
            CheckFigures($"playerspell.{spell.Key}.effect", spell.Key);
            CheckFigures($"playerspell.{spell.Key}.duration", spell.Key);
        }
    }

    /// <summary>A share may be written in percent. The rows that a skill sets off count as its own.</summary>
    private void CheckFigures(string textKey, string skill, string ofTrigger = "")
    {
        var rows = m_effects.FindAll(effect =>
            effect.Type != "Summon"
            && (effect.Key == skill || effect.Key.StartsWith($"{skill}_", StringComparison.Ordinal))
        );
        var values = rows.SelectMany(row => row.ValueFloatArray).Select(MathF.Abs).ToList();
        string[] figures =
        [
            ofTrigger,
            .. values.Select(value => $"{value}"),
            .. values.Select(value => $"{value}%"),
            .. values.Select(value => $"{MathF.Round(value * 100)}%"),
            .. rows.Select(row => $"{row.Duration}"),
            .. rows.Select(row => $"{row.AffectAreaParameter}"),
        ];
        foreach (Match told in FigureInText.Matches(files.Texts.GetValueOrDefault(textKey) ?? ""))
            Require(figures.Contains(told.Value), $"text {textKey} says {told}, which is no figure of {skill}");
    }

    /// <summary>The struck-out price of a bundle is no higher than what its parts cost, with gems of the smallest pack.</summary>
    private void CheckDiscount(IAPSpecialOfferData offer)
    {
        var (products, cards) = (files.Table<IAPData>("iapproducts"), files.Table<IAPStoreProduct>("iapstores"));
        var pack = cards.Find(card => card.StoreGroup == IAPStoreProduct.HARD_CURRENCY_GROUP)!;
        var parts = offer.Rewards.Sum(WorthInGems) * PriceOf(pack) / pack.ItemRewardQuantity;
        Require(
            offer.Discount == 0 || offer.GetPriceWithDiscountSum((decimal)PriceOf(offer)) <= (decimal)parts,
            $"the offer {offer.Key} claims to have cost more than its parts"
        );

        float PriceOf(ProductRow row) => products.Find(product => product.ID == row.RequirementKey)?.Cost ?? 0;

        float WorthInGems(Reward reward) =>
            reward switch
            {
                ItemReward { ItemId: (int)ItemID.Hard_Currency } gems => gems.Quantity,
                ItemReward goods => goods.Quantity * GemsFor(m_items.Find(item => item.Id == goods.ItemId)),
                ShopItemReward building => files
                    .Table<ShopItem>("shopitem")
                    .Find(row => row.Id == building.ShopItemId)!
                    .Requirements.OfType<ItemRequirement>()
                    .Sum(price => WorthInGems(new ItemReward(price.ItemId, price.Quantity))),
                _ => 0,
            };

        // A token is worth its share of what it buys.
        float GemsFor(Item? item) =>
            cards.Find(card => card.RequirementID == $"item.{item?.Key}") is { } card
                ? GemsFor(m_items.Find(ware => ware.Key == card.ItemRewardID)) / card.RequirementQuantity
                : item?.MissingCostHardCurrency ?? 0;
    }
}
