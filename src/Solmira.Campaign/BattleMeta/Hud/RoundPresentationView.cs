using Solmira.Campaign.Battle.Deck;
using Solmira.Campaign.Battle.Rounds;

namespace Solmira.Campaign.BattleMeta.Hud;

/// <summary>
/// The banner that opens each round with its number and name, its mana and, after a retry, the hearts that are left.
/// </summary>
internal sealed partial class RoundPresentationView : Component, IOnLoadComplete
{
    private const string ROUND_PRESENTATION_TEXT_KEY = "round_presentation.round";
    private const string BOSS_PRESENTATION_TEXT_KEY = "round_presentation.round_boss";
    private const string MANA_EARNED_TEXT = "+{0}";
    private const float ENTRY_SECONDS = 0.35f;
    private const float STAGGER_SECONDS = 0.15f;
    private const float HOLD_SECONDS = 1;
    private const float EXIT_SECONDS = 0.25f;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly BattleStageManager m_stageManager = null!;

    [Inject]
    private readonly DeckService m_deckService = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    internal required CanvasGroup m_mainCanvasGroup;
    internal required Node m_band;
    internal required Node m_heading;
    internal required Image m_ribbon;
    internal required Label m_roundTitle;
    internal required Label m_roundName;
    internal required HeartRow m_hearts;
    internal required Node m_mana;
    internal required Label m_manaEarnedText;
    internal required RoundTrack m_track;

    /// <summary>While true, rounds begin without the banner.</summary>
    public bool IsLocked { get; private set; }

    public void OnLoadComplete()
    {
        Listen<OnStageStartedSignal>(OnStageStarted);
        Listen<OnRoundStartedSignal>(OnRoundStarted);
    }

    public void LockPresentation(bool isToLock) => IsLocked = isToLock;

    public void HideAfterSeconds(float delayTime) => Tween.After(delayTime, Hide).For(this);

    public void SetBarFill(int currentRound, int roundsCount) => m_track.SetBarFill(currentRound, roundsCount);

    protected override void OnDestroy() => Tween.KillAll(this);

    private static Sequence PopIn(Node part, float delay)
    {
        var group = part.GetOrAdd<CanvasGroup>();
        group.Alpha = 0;
        return Tween.Sequence(
            Tween.Wait(delay),
            Tween.Together(
                group.TweenAlpha(1, ENTRY_SECONDS / 2),
                part.TweenScale(1, ENTRY_SECONDS).From(0.4f).Ease(Ease.OutBack)
            )
        );
    }

    private void OnStageStarted() => m_track.Lay(m_stageManager.CurrentStage.BattleRounds);

    private void OnRoundStarted(OnRoundStartedSignal signal)
    {
        var info = signal.BattleInfo;
        var leader = m_deckService.GetPlayerDeckAsUnitData().FirstOrDefault();
        m_track.MoveTo(
            info.RoundSettings.RoundIndex,
            leader is null ? null : m_assetService.GetCharacterImage(leader.PrefabKey)
        );
        if (IsLocked)
        {
            m_signalBus.Fire<OnRoundPresentationClosedSignal>();
            return;
        }
        Fill(info);
        Present();
    }

    private void Fill(BattleInfo info)
    {
        var isBoss = BattleStageManager.IsBossRound(info);
        m_ribbon.Sprite = Theme.Piece("ribbon", isBoss ? ButtonStyle.Danger : ButtonStyle.Secondary);
        m_roundTitle.Text = isBoss
            ? m_i18N.Get(BOSS_PRESENTATION_TEXT_KEY)
            : m_i18N.Get(ROUND_PRESENTATION_TEXT_KEY, info.RoundSettings.RoundIndex);
        m_roundName.Text = m_i18N.GetOrDefault($"{info.StageLevel}_{info.RoundSettings.RoundIndex}.title", "");

        m_hearts.Node.SetActive(info.RetryCount > 0);
        m_hearts.Show(info.RetryCount);

        var mana = m_stageManager.IsRetryRound
            ? m_stageManager.CurrentStage.StageData.RetryMana
            : info.RoundSettings.Mana;
        m_mana.SetActive(mana != 0);
        m_manaEarnedText.Text = string.Format(MANA_EARNED_TEXT, mana);
    }

    private void Present()
    {
        Tween.KillAll(this);
        m_mainCanvasGroup.Node.SetActive(true);
        m_mainCanvasGroup.Alpha = 1;
        m_mainCanvasGroup.BlocksPointer = true;
        Tween
            .Together(
                m_band.TweenScale(1, STAGGER_SECONDS).From(new Vector2(1, 0)),
                PopIn(m_heading, 0),
                PopIn(m_roundName.Node, STAGGER_SECONDS),
                PopIn(m_hearts.Node, STAGGER_SECONDS),
                PopIn(m_mana, 2 * STAGGER_SECONDS)
            )
            .OnComplete(() => HideAfterSeconds(HOLD_SECONDS))
            .For(this);
    }

    private void Hide()
    {
        m_mainCanvasGroup.BlocksPointer = false;
        m_mainCanvasGroup
            .TweenAlpha(0, EXIT_SECONDS)
            .OnComplete(() => m_mainCanvasGroup.Node.SetActive(false))
            .For(this);
        m_signalBus.Fire<OnRoundPresentationClosedSignal>();
    }
}
