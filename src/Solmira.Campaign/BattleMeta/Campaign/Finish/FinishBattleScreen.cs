using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.BattleMeta.Heroes;
using Solmira.Campaign.BattleMeta.Hud;
using Solmira.Common.Core.Animation;
using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Dialogs;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.BattleMeta.Campaign.Finish;

/// <summary>Closes a stage, won or lost. It is built anew for each showing.</summary>
internal sealed partial class FinishBattleScreen : CampaignScreen<FinishBattleScreenController>, IRootScreen
{
    private static readonly AudioEvent s_victorySound = new("play_fight_victory");
    private static readonly AudioEvent s_defeatSound = new("play_fight_defeat");

    internal required Label m_titleText;
    internal required Image m_ribbon;
    internal required Label m_levelText;
    internal required Node m_victoryRoot;
    internal required Node m_defeatRoot;
    internal required Node m_rewardsRoot;
    internal required Label m_defeatCause;
    internal required Label m_defeatText;
    internal required HeartRow m_hearts;
    internal required UnitFigure m_mvpImage;
    internal required Node m_mvpPlate;
    internal required Label m_mvpName;
    internal required Label m_overallDamageValueText;
    internal required Image m_smoke;
    internal required Visual[] m_runes;
    internal required ParticleEmitter m_fanfare;
    internal required Node m_tipClearance;
    internal required FinishScreenTipsView m_finishScreenTipsView;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    [Inject]
    private readonly GenericScreenController.Factory m_questionFactory = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    public required Button MainActionButton { get; init; }
    public required Button HomeButton { get; init; }
    public required Button HeroesButton { get; init; }
    public required Button DefeatRetryButton { get; init; }
    public required Button DefeatHomeButton { get; init; }
    public required Button DefeatHeroesButton { get; init; }
    public bool HasWon => Controller.BattleInfo.IsPlayerWon;

    protected override void OnInit()
    {
        MainActionButton.Clicked += () => Leave(Controller.NextLevel);
        DefeatRetryButton.Clicked += () => Leave(Controller.Retry);
        HomeButton.Clicked += () => Leave(Controller.ShowHome);
        DefeatHomeButton.Clicked += Retreat;
        foreach (var heroes in (Button[])[HeroesButton, DefeatHeroesButton])
            heroes.Clicked += () => Controller.ShowCharacterList();
    }

    protected override void OnBeforeShow()
    {
        m_floatingTexts.ClearNotices();
        var info = Controller.BattleInfo;
        m_audioManager.PostEvent(HasWon ? s_victorySound : s_defeatSound);
        var mood = HasWon ? s_victory : s_defeat;
        m_titleText.Text = m_i18N.Get(HasWon ? "finish.victory" : "finish.defeat");
        m_levelText.Text = m_i18N.StageTitle(info.StageLevel);
        m_ribbon.Sprite = Theme.Piece("ribbon", mood.Ribbon);
        m_smoke.Color = mood.SmokeColor;
        foreach (var rune in m_runes)
            rune.Color = mood.RuneColors;
        m_tipClearance.SetActive(HasWon);
        m_victoryRoot.SetActive(HasWon);
        m_defeatRoot.SetActive(!HasWon);
        m_finishScreenTipsView.Setup(info);
        ShowBestUnit();
        if (HasWon)
            SetupWinScreen();
        else
            SetupLoseScreen();
    }

    protected override void OnAfterShow()
    {
        if (!HasWon)
            return;
        m_fanfare.Play();
        m_mvpImage.Perform(UnitClips.ULTIMATE_SKILL);
    }

    private void ShowBestUnit()
    {
        var best = Controller.GetMVP();
        m_mvpImage.Show(best);
        m_mvpPlate.SetActive(best is not null);
        m_mvpName.Text = best is null ? "" : m_i18N.GetCharacterName(best);
        m_overallDamageValueText.Text = Controller.GetUnitDamageOverall();
    }

    private void SetupWinScreen()
    {
        Controller.SetStageRewards(m_rewardsRoot);
        if (Controller.LeadsToMap)
            MainActionButton.Node.Saying(m_i18N.Get("button.to_map"));
    }

    private void SetupLoseScreen()
    {
        var (info, canRetry) = (Controller.BattleInfo, Controller.CanRetry());
        m_mvpImage.Skeleton.OwnLook.Grey = 0.75f;
        m_mvpImage.Skeleton.Color = Theme.Lavender;
        m_mvpImage.Loop(UnitClips.DEFEATED);
        m_defeatCause.Text = Controller.ReviewDefeat(m_i18N);
        ShowAdvice(canRetry);
        ListenWhileShown<OnUnitLevelUpSignal>(() => ShowAdvice(canRetry, hasUpgraded: true));
        m_hearts.Show(info.RetryCount);
        DefeatRetryButton.Node.SetActive(canRetry);
    }

    private void ShowAdvice(bool canRetry, bool hasUpgraded = false)
    {
        var advice = (canRetry, Controller.CanUpgradeTeam()) switch
        {
            (true, _) when hasUpgraded => "finish.has_upgraded",
            (true, _) when Controller.IsRetryFree => "finish.free_retry",
            (true, true) => "finish.can_upgrade",
            (true, false) => "finish.can_retry",
            (false, true) => "finish.no_retry",
            (false, false) when Controller.IsTeamOnMaximumLevel() => "finish.no_upgrade",
            (false, false) => "finish.no_silver",
        };
        m_defeatText.Text = m_i18N.Get(advice, Controller.RetryMana);
    }

    /// <summary>Asks first if that would lose won rounds.</summary>
    private void Retreat()
    {
        if (!Controller.HasRoundsToLose)
        {
            Leave(Controller.ShowHome);
            return;
        }
        var question = new GenericScreenData(
            () => Leave(Controller.ShowHome),
            OnCancelCallback: () => { },
            "finish.retreat.title",
            "finish.retreat.description",
            "battle.pause.exit",
            "button.cancel"
        )
        {
            IsDangerous = true,
        };
        m_screenManager.GetScreen<GenericScreen>().Show(m_questionFactory.Create(question));
    }

    private void Leave(Action onward)
    {
        onward();
        Hide();
    }
}
