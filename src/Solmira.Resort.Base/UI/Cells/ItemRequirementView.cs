using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Levels;
using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.UI.Cells;

/// <summary>The cell of a requirement record: an item or a level, with a tick for one that is met.</summary>
internal sealed class ItemRequirementView : RequirementView
{
    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly CurrencyService m_currencyService = null!;

    [Inject]
    private readonly PlayerPersistence m_player = null!;

    [Inject]
    private readonly IResortLevelManager m_resortLevelManager = null!;

    private ResortLevelBadge? m_badge;
    private Image? m_lock;

    public static Node Template(CellFace face) => face.Root.With(new ItemRequirementView { Face = face });

    /// <summary>Leaves the cell as it is for a kind that has no picture.</summary>
    public void ConstructGenericRequirement(
        Requirement? requirement,
        bool isCompleted = false,
        bool useCheckmark = false
    )
    {
        if (requirement is ItemRequirement item)
            Construct(item, useCheckmark, isCompleted);
        else if (requirement is PlayerLevelRequirement level)
            ConstructPlayerLevel(level, useCheckmark);
        else if (requirement is ResortLevelRequirement rank)
            ConstructResortLevelRequirementView(rank, useCheckmark);
    }

    /// <param name="isCompleted">Shows it as met, whatever the player has.</param>
    public void Construct(ItemRequirement requirement, bool useCheckmark = true, bool isCompleted = false)
    {
        var isMet = Ask(requirement) || isCompleted;
        var owned = m_currencyService.GetMultipliedHardCurrencyValueForText(Owned, requirement.ItemId);
        var needed = m_currencyService.GetMultipliedHardCurrencyValueForText(requirement.Quantity, requirement.ItemId);
        Face.WriteNeed(
            !isMet ? $"<color=#EE3D19>{owned:N0}<color=#BD8A52>/{needed:N0}</color>"
                : useCheckmark ? Ticked(owned, needed)
                : $"<color=#BD8A52>{owned:N0}/{needed:N0}</color>",
            isMet
        );
        SetCheckmark(useCheckmark && isMet);
    }

    /// <summary>A cost that has been paid, so what the player still has of it no longer matters.</summary>
    public void ConstructPaid(ItemRequirement requirement)
    {
        Ask(requirement);
        Face.WriteNeed($"<color=#60440F>{requirement.Quantity:N0}</color>", isEnough: true);
        SetCheckmark(true);
    }

    public void ConstructPlayerLevel(PlayerLevelRequirement requirement, bool useCheckmark = true)
    {
        var (current, needed) = (m_player.CurrentPlayerLevel, requirement.Level);
        Ask(null, needed);
        Face.Show(m_assetService.GetXpIcon());
        Face.Tooltip?.SetInfo(m_subjects.Experience);
        Face.WriteNeed(
            current < needed ? $"<color=#BD8A52>/{needed:N0}</color>"
                : useCheckmark ? Ticked(current, needed)
                : $"<color=#BD8A52>{needed:N0}</color>",
            current >= needed
        );
        SetCheckmark(useCheckmark && current >= needed);
    }

    /// <summary>The level's badge takes the place of picture and text, with a padlock until it is reached.</summary>
    public void ConstructResortLevelRequirementView(ResortLevelRequirement requirement, bool useCheckmark = true)
    {
        Ask(null, requirement.Level);
        Face.Show(null);
        Face.Write("");
        m_badge ??= Icon.Node.Spawn<ResortLevelBadge>(ResortLevelBadge.Template(out _, Face.IconSize).Fill());
        m_badge.Node.SetActive(true);
        m_badge.SetRequiredBadgeData(requirement.Level);
        var isMet = m_resortLevelManager.CurrentLevel >= requirement.Level;
        SetCheckmark(useCheckmark && isMet);
        m_lock ??= m_badge.Node.Spawn<Image>(Kit.Icon("lock", 48).Pinned(Anchor.BottomRight, -12, 16));
        m_lock.Node.SetActive(useCheckmark && !isMet);
        Face.Tooltip?.SetInfo(m_badge.GetResortLevelTooltip());
    }

    public void ConstructForCargoShipPopupScreen(ItemRequirement requirement, bool useCheckmark)
    {
        var isMet = Ask(requirement);
        Face.WriteNeed(HaveNeed(Owned, requirement.Quantity, "#E13E2C"), isMet);
        SetCheckmark(useCheckmark && isMet);
    }

    public void ConstructForCargoShipScreen(ItemRequirement requirement, bool useCheckmark)
    {
        var isMet = Ask(requirement);
        Write(
            $"<color={(isMet ? "#75FF65" : "#FFFFFF")}>x{requirement.Quantity:N0}</color>",
            isMet ? FontStyleType.DarkBrown : FontStyleType.Red
        );
        SetCheckmark(useCheckmark && isMet);
    }

    protected override void Ask(IItem? item, int quantity)
    {
        m_badge?.Node.SetActive(false);
        base.Ask(item, quantity);
    }

    private static string Ticked(int have, int need) => $"<color=#60440F>{have:N0}<color=#BD8A52>/{need:N0}</color>";

    /// <returns>Whether the player has enough.</returns>
    private bool Ask(ItemRequirement requirement)
    {
        Ask(m_itemManager.GetItem(requirement.ItemId), requirement.Quantity);
        return Owned >= requirement.Quantity;
    }

    /// <summary>Makes a cell that is filled, unless the requirement is a player level.</summary>
    public new sealed class Factory : Factory<Node, Requirement?, ItemRequirementView>
    {
        public override ItemRequirementView Create(Node parent, Requirement? requirement)
        {
            var view = Container.Instantiate<ItemRequirementView>(ResortKit.Requirement(out _), parent);
            if (requirement is not PlayerLevelRequirement)
                view.ConstructGenericRequirement(requirement);
            return view;
        }
    }
}
