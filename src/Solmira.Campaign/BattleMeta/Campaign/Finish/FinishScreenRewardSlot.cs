using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Spells;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>One of a stage's rewards: coins with their amount, or a hero or spell with its rarity. Holding it explains it.</summary>
internal sealed class FinishScreenRewardSlot : Component
{
    internal required ItemSlot m_slot;
    internal required MarkRow m_starsContainer;
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly StageManager m_stageManager = null!;

    [Inject]
    private readonly PreBattleSharedInfo m_sharedInfo = null!;

    [Inject]
    private readonly BattleTooltipService m_tooltipService = null!;

    /// <param name="stance">Where its explanation covers least of the screen around it.</param>
    public static Node Template(TooltipStance stance)
    {
        var cell = Kit.Item(out var slot).Add(Kit.Marks(5, out var marks, 38).Gap(-15).Anchored(Anchor.Bottom));
        (marks.Icon, marks.ShowsUnlit) = (CampaignKit.RARITY_ICON, false);
        var tooltip = new TooltipGenericShower { Stance = stance, PointsAtEdge = true };
        return cell.Named("Reward")
            .Solid()
            .With(
                tooltip,
                new FinishScreenRewardSlot
                {
                    m_slot = slot,
                    m_starsContainer = marks,
                    m_tooltipGenericShower = tooltip,
                }
            );
    }

    /// <summary>For a stage whose win has been recorded already.</summary>
    public void SetRewardOnSlot(Reward reward) =>
        SetRewardOnSlot(reward, m_stageManager.GetStageRepeatedNumber(m_stageManager.GetStageKeyByReward(reward)) == 1);

    public void SetRewardOnSlot(Reward reward, bool isFirstWin)
    {
        m_tooltipGenericShower.ClearTooltip();
        m_slot.Show(null, "", Grade.Common);
        m_slot.Frame.Sprite = m_assetService.GetRewardContainerImage(m_sharedInfo.GetRewardRarityString(reward));
        SetRewardStars(reward);
        Node.SetActive(isFirstWin || reward is ItemReward); // Heroes and spells are won for good.
        switch (reward)
        {
            case CharacterReward hero:
                m_slot.ShowPortrait(m_assetService.GetCharacterImage(hero.CharacterKey));
                m_tooltipService.SetCharacterTooltip(m_tooltipGenericShower, hero);
                break;
            case PlayerSkillReward spell:
                m_slot.Icon.Sprite = m_assetService.GetPlayerSpellSprite(spell.PlayerSkillKey);
                m_tooltipService.SetPlayerSkillTooltip(m_tooltipGenericShower, spell);
                break;
            case ItemReward item:
                var amount = isFirstWin ? item.BonusQuantity : item.Quantity;
                Node.SetActive(amount > 0);
                m_slot.Show(m_assetService.GetCurrencyIcon(), $"{amount}", Grade.Common);
                m_tooltipService.SetItemTooltip(m_tooltipGenericShower, item);
                break;
        }
    }

    private void SetRewardStars(Reward reward) =>
        m_starsContainer.Value = reward is ItemReward ? 0 : m_sharedInfo.GetRewardRarity(reward);
}
