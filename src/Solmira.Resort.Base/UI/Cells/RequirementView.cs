using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.Storages;

namespace Solmira.Resort.UI.Cells;

/// <summary>An item that is asked for, with how many the player had when the cell was filled.</summary>
internal class RequirementView : Cell
{
    [Inject]
    private readonly StorageManager m_storageManager = null!;

    private IItem? m_item;
    private int m_requirementQuantity;

    protected int Owned => m_item is null ? 0 : m_storageManager.GetItemAmount(m_item.Id);

    public void Construct(IItem item, int quantity)
    {
        Ask(item, quantity);
        var color = Owned < quantity ? "#FF0000" : "#FFFFFF";
        Face.WriteNeed($"<color={color}>{Owned:N0}/{quantity:N0}</color>", Owned >= quantity);
    }

    public void ConstructTradingPost(IItem item, int quantity)
    {
        Ask(item, quantity);
        Face.WriteNeed(HaveNeed(Owned, quantity), Owned >= quantity);
    }

    /// <summary>A price: the quantity alone, which is red while the player has too few.</summary>
    public void ConstructForShopItemView(IItem item, int quantity)
    {
        Ask(item, quantity);
        Face.Write(quantity < 1 ? m_i18N.Get("word.free") : $"{quantity:N0}");
        UpdateTextColorByQuantity();
    }

    public void ConstructForUpgradeBuildingScreen(IItem item, int quantity)
    {
        Ask(item, quantity);
        Face.WriteNeed(
            Owned < quantity
                ? $"<color=#FF0000>{Owned:N0}</color><color=#825031>/{quantity:N0}</color>"
                : $"<color=#825031>{Owned:N0}/{quantity:N0}</color>",
            Owned >= quantity
        );
    }

    public void UpdateTextColorByQuantity() =>
        SetStyle(Owned < m_requirementQuantity ? FontStyleType.Red : FontStyleType.LightBlue);

    public void SetCheckmark(bool isCompletedRequirements) => Face.Checkmark?.SetActive(isCompletedRequirements);

    public void CheckForEventOutline() => m_eventOutline.Apply(Icon, m_item);

    /// <summary>"3/5", with the first number red if it is too small, for wherever no tag says so.</summary>
    public static string HaveNeed(int owned, int needed, string shortColor = "#FF0000") =>
        $"<color={(owned < needed ? shortColor : "#705326")}>{owned:N0}<color=#a3814b>/{needed:N0}</color>";

    /// <summary>Begins every fill. A level has no item.</summary>
    protected virtual void Ask(IItem? item, int quantity)
    {
        (m_item, m_requirementQuantity) = (item, quantity);
        CheckForEventOutline();
        SetCheckmark(false);
        if (item is null)
            return;
        ShowIcon(item);
        Face.Tooltip?.SetInfo(item);
    }

    /// <summary>Makes an empty cell for an item, which the caller fills in the style that it needs.</summary>
    public sealed class Factory : Factory<Node, Requirement, RequirementView?>
    {
        public override RequirementView? Create(Node parent, Requirement requirement)
        {
            if (requirement is ItemRequirement)
                return Container.Instantiate<RequirementView>(ResortKit.Requirement(out _), parent);
            Log.Warning(
                $"[RequirementViewFactory.Create]: Couldn't find a way to create RequirementView from {requirement.GetType().Name} requirement type"
            );
            return null;
        }
    }
}
