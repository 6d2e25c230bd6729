using Solmira.Campaign.Battle.Feedback;
using Solmira.Campaign.Battle.Progress;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.Battle.Spells;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>The hero or spell that a stage still has to give, in a bubble beside its button.</summary>
internal sealed class BattleStageRewardView : Component
{
    internal required Image m_rewardImage;

    /// <summary>Behind a hero's portrait, so that it reads as one where its picture ends.</summary>
    internal required Image m_ground;
    internal required TooltipGenericShower m_tooltipGenericShower;

    [Inject]
    private readonly IRewardService m_rewardService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BattleTooltipService m_tooltipService = null!;

    public static Node Template(out BattleStageRewardView view)
    {
        var bubble = Kit.Bubble(
                Kit.Plate(Color.White, Kit.Icon(out var image, 76))
                    .Padded(0)
                    .With(new Mask { CornerRadius = 16 })
                    .Out(out Image ground),
                Kit.BubbleArrow(Anchor.Right)
            )
            .Padded(new Edges(9, 8, 9, 13))
            .Named("Prize")
            .Solid()
            .Hidden();
        view = new BattleStageRewardView
        {
            m_rewardImage = image,
            m_ground = ground,
            m_tooltipGenericShower = new(),
        };

        // A button of its own keeps the press from the stage's.
        return bubble.With(view, view.m_tooltipGenericShower, new Button());
    }

    public void SetView(BattleStage stage)
    {
        var rewards = stage.StageData.Rewards;
        var prize = m_rewardService.CanClaim(rewards)
            ? rewards.Find(reward => reward is CharacterReward or PlayerSkillReward)
            : null;
        Node.SetActive(prize is not null);
        m_ground.Color = prize is CharacterReward ? Theme.Secondary.Light : Color.White;
        m_rewardImage.Sprite = prize switch
        {
            CharacterReward hero => m_assetService.GetCharacterImage(hero.CharacterKey),
            PlayerSkillReward spell => m_assetService.GetPlayerSpellSprite(spell.PlayerSkillKey),
            _ => null,
        };
        SetTooltip(prize);
    }

    private void SetTooltip(Reward? prize)
    {
        if (prize is CharacterReward hero)
            m_tooltipService.SetCharacterTooltip(m_tooltipGenericShower, hero);
        else if (prize is PlayerSkillReward spell)
            m_tooltipService.SetPlayerSkillTooltip(m_tooltipGenericShower, spell);
    }
}
