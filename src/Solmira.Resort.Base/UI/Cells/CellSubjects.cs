using Solmira.Common.UI.Tooltips;
using Solmira.Resort.Economy.Catalogue;
using static Solmira.Common.UI.Tooltips.TooltipGenericShower;

namespace Solmira.Resort.UI.Cells;

/// <summary>What a tooltip says about the things that are not items.</summary>
internal sealed class CellSubjects
{
    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly IBuildingModels m_buildingModels = null!;

    public ITooltipSubject Experience => Localized("item.experience.name", "item.experience.description");

    public ITooltipSubject Avatar(string key) => Localized($"avatar_{key}_title", $"avatar_{key}_description");

    public ITooltipSubject Event(string id) => Localized($"screen.event.{id}.name", $"screen.event.{id}.description");

    /// <summary>The building's name, what kind of building it is, and the appeal that it brings.</summary>
    public ITooltipSubject Of(IShopItem shopItem)
    {
        var description = m_i18N.Get($"tooltip.shop_item.{shopItem.Category}");
        if (shopItem.AppealReward is { Quantity: > 0 } appeal)
            description += $"\n{m_i18N.Get("tooltip.shop_item.appeal", appeal.Quantity)}";
        return new CustomData(m_buildingModels.GetBuildingModel(shopItem.BuildingId)?.Name ?? "", description);
    }

    public string ModelKeyOf(IShopItem shopItem) =>
        m_buildingModels.GetBuildingModel(shopItem.BuildingId)?.Key ?? shopItem.Key;

    private CustomData Localized(string title, string description) => new(m_i18N.Get(title), m_i18N.Get(description));
}
