using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;
using Solmira.Campaign.BattleMeta.Campaign.Finish;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Common.UI.Raycasting;
using Solmira.Common.UI.Tooltips;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>The selected stage at a glance: where it lies, who waits there, how hard it is and what it pays.</summary>
internal sealed class StagePanel : Component
{
    internal required Label m_name;
    internal required Label m_selectedStageText;
    internal required StageBanner m_banner;
    internal required MarkRow m_difficultyObjects;
    internal required Label m_rewardsTitle;
    internal required Node m_rewardsRoot;
    internal required Button m_startStageButton;

    /// <summary>The face of a new hero who waits for a place in the team, on the way there.</summary>
    internal required Image m_newcomer;
    internal required TooltipGenericShower m_newcomerTip;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly Container m_container = null!;

    public static Node Template(out StagePanel panel)
    {
        var dialog = CampaignKit
            .SidePanel(
                Kit.Title(out var name),
                Kit.Heading(out var title),
                StageBanner.Template(out var banner),
                Kit.Row(Kit.Body("map.difficulty"), Kit.Spacer(), Kit.Marks(5, out var difficulty, 44)).Gap(0).Tall(52),
                Kit.Inset(
                        Kit.Text(Theme.Subheading, out var rewardsTitle),
                        Kit.Row().Gap(4).Tall(134).Out(out var rewards)
                    )
                    .Gap(8)
                    .Padded(new Edges(8, 14, 8, 14)),
                Kit.MainButton(ButtonStyle.Primary, "map.play", out var play)
                    .Named("Play")
                    .Add(
                        Kit.Avatar(out var newcomer, 84)
                            .Named("Newcomer")
                            .Solid()
                            .With(new CanvasGroup(), new HiddenWhileLocked())
                            .With(new TooltipGenericShower { ShowsOnHover = true })
                            .Out(out TooltipGenericShower newcomerTip)
                            .Pinned(Anchor.TopRight, -14, -10)
                            .Drifting(0, 8, 0.5f)
                    )
            )
            .Named("StagePanel");
        difficulty.Icon = "skull";
        panel = new StagePanel
        {
            m_name = name,
            m_selectedStageText = title,
            m_banner = banner,
            m_difficultyObjects = difficulty,
            m_rewardsTitle = rewardsTitle,
            m_rewardsRoot = rewards,
            m_startStageButton = play,
            m_newcomer = newcomer,
            m_newcomerTip = newcomerTip,
        };
        return Kit.Stack(dialog.With(panel)).Padded(new Edges(Top: 110));
    }

    public void Show(BattleStage stage, bool isCleared)
    {
        var key = stage.StageData.Key;
        m_name.Text = m_i18N.Get($"{key}.name");
        m_selectedStageText.Text = m_i18N.Get($"{key}.title");
        m_banner.Show(stage);
        m_difficultyObjects.Value = stage.StageData.Difficulty;
        ShowRewards(stage, isCleared);
    }

    public void ShowNewcomer(CharacterDeckInfo? hero)
    {
        m_newcomerTip.Node.SetActive(hero is not null);
        if (hero is null)
            return;
        m_newcomer.Sprite = hero.iconSprite;
        m_newcomerTip.SetInfo(
            m_i18N.Get("map.team_call.title", m_i18N.GetCharacterName(hero.data)),
            m_i18N.Get("map.team_call.description")
        );
    }

    /// <summary>Keeps shreds of the stages' buttons, of their prizes and of the volcano from showing around the panel.</summary>
    public void FadeWhatIsBehind(MapContainer map)
    {
        var edge = Node.WorldRect.Min.X;
        var stages = map.BattleStageViews;
        map.Mountain.Alpha = map.Mountain.Node.WorldRect.Min.X < edge ? 1 : 0;

        // Going through the interface one by one would make garbage in every frame.
        for (var i = 0; i < stages.Count; i++)
        {
            var stage = stages[i];
            stage.Group.Alpha = stage.Node.WorldRect.Center.X < edge ? 1 : 0;
            stage.PrizeGroup.Alpha = stage.PrizeGroup.Node.WorldRect.Max.X < edge ? 1 : 0;
        }
    }

    private void ShowRewards(BattleStage stage, bool isCleared)
    {
        m_rewardsTitle.Text = m_i18N.Get(isCleared ? "map.rewards" : "map.first_rewards");
        m_rewardsRoot.DestroyChildren();
        foreach (
            var (turn, reward) in stage
                .StageData.Rewards.Where(reward => isCleared ? reward is ItemReward : reward is not IStoryReward)
                .Index()
        )
            m_container
                .Instantiate<FinishScreenRewardSlot>(
                    FinishScreenRewardSlot.Template(TooltipStance.WideAbove).Entering(turn),
                    m_rewardsRoot
                )
                .SetRewardOnSlot(reward, isFirstWin: !isCleared);
    }
}
