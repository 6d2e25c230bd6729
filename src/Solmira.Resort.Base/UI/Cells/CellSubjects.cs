using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;
using static Solmira.Common.UI.Tooltips.TooltipGenericShower;

namespace Solmira.Resort.UI.Cells;

/// <summary>What a tooltip says about the things that are not items.</summary>
internal sealed class CellSubjects(I18N i18N, IBuildingModels buildingModels, IItemManager items)
{
    public ITooltipSubject Experience => Localized("item.experience.name", "item.experience.description");

    public ITooltipSubject Avatar(string key) => Localized($"avatar_{key}_title", $"avatar_{key}_description");

    public ITooltipSubject Event(string id) => Localized($"screen.event.{id}.name", $"screen.event.{id}.description");

    /// <summary>The building's name, what kind of building it is, the appeal that it brings, and what it takes to build.</summary>
    public ITooltipSubject Of(IShopItem shopItem)
    {
        var model = buildingModels.GetBuildingModel(shopItem.BuildingId);
        List<string> lines = [i18N.Get($"tooltip.shop_item.{shopItem.Category}")];
        if (shopItem.AppealReward is { Quantity: > 0 } appeal)
            lines.Add(i18N.Get("tooltip.shop_item.appeal", appeal.Quantity));
        if (model is { IsUnlocked: false } && model.HasBuildingUpgrade(1))
            lines.AddRange(Efforts(model));
        return new CustomData(model?.Name ?? "", string.Join('\n', lines));
    }

    public string ModelKeyOf(IShopItem shopItem) =>
        buildingModels.GetBuildingModel(shopItem.BuildingId)?.Key ?? shopItem.Key;

    private CustomData Localized(string title, string description) => new(i18N.Get(title), i18N.Get(description));

    private IEnumerable<string> Efforts(IBuildingModel model)
    {
        var time = TimeSpan.FromSeconds(model.GetBuildingUpgrade(1).DurationInSeconds);
        if (time > TimeSpan.Zero)
            yield return i18N.Get("tooltip.shop_item.building_time", time.FormatLength());
        var materials = model.MaterialsToOpen.Select(need =>
            $"{need.Quantity:N0} {items.GetItem(need.ItemId).NameFor(need.Quantity)}"
        );
        if (string.Join(", ", materials) is not "" and var list)
            yield return i18N.Get("tooltip.shop_item.materials", list);
    }
}
