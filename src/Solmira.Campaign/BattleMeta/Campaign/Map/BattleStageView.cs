using Solmira.Campaign.Battle.Rounds;
using Solmira.Common.UI.Feedback;

namespace Solmira.Campaign.BattleMeta.Campaign.Map;

/// <summary>A stage's button on the map.</summary>
internal sealed partial class BattleStageView : Component
{
    internal required Image m_stageImage;
    internal required EasyTweenScaleComponent m_scaleTween;
    internal required BattleStageRewardView m_battleStageRewardView;
    internal required Label m_number;
    internal required Image m_bannerImage;
    internal required Label m_bannerText;
    internal required Node m_skull;
    internal required Node m_ring;
    internal required Node m_tick;
    internal required Node m_lock;

    [Inject]
    private readonly I18N m_i18N = null!;

    [Inject]
    private readonly FloatingText.PoolManager m_floatingTexts = null!;

    private MapScreen m_mapScreen = null!;

    public required Button SelectStageButton { get; init; }
    public required CanvasGroup Group { get; init; }
    public required CanvasGroup PrizeGroup { get; init; }
    public BattleStage CurrentStage { get; private set; } = null!;
    public bool IsUnlocked { get; private set; }
    public bool IsCleared { get; private set; }

    public void Setup(BattleStage stage, MapScreen mapScreen) => (CurrentStage, m_mapScreen) = (stage, mapScreen);

    public void SelectStage()
    {
        m_mapScreen.OnSelectStage(this);
        Highlight();
    }

    /// <summary>Also takes the highlight off.</summary>
    public void RefreshView(bool isUnlocked, bool isCleared)
    {
        (IsUnlocked, IsCleared) = (isUnlocked, isCleared);
        m_scaleTween.StopAndKillTween();
        m_stageImage.Node.LocalScale = Vector2.One;
        SetLook(isSelected: false);
        RefreshReward();
    }

    public void RefreshReward() => m_battleStageRewardView.SetView(CurrentStage);

    public bool IsBossStage() => CurrentStage.StageData.BattleCellDatas.Exists(cell => cell.Key.Contains("boss"));

    protected override void OnCreate() => SelectStageButton.Clicked += OnButtonClick;

    private void OnButtonClick()
    {
        if (IsUnlocked)
        {
            SelectStage();
            return;
        }
        m_floatingTexts.Refuse(new FloatingText.Data(m_i18N.Get("floating_text.stage_locked")));
        m_lock.KillTweens(complete: true);
        m_lock.PunchScale(0.4f, 0.4f);
    }

    private void Highlight()
    {
        m_scaleTween.Animate();
        SetLook(isSelected: true);
    }

    private void SetLook(bool isSelected)
    {
        var isBoss = IsBossStage();
        var face =
            isSelected ? "current"
            : IsCleared ? "done"
            : isBoss ? "boss"
            : IsUnlocked ? "open"
            : "locked";
        m_stageImage.Sprite = Art.Get($"map/stage-{face}");
        m_ring.SetActive(isSelected);
        m_skull.SetActive(isBoss && !isSelected);
        m_number.Node.SetActive(!isBoss && !isSelected);
        m_tick.SetActive(IsCleared);
        m_lock.SetActive(!IsUnlocked);
        SetBannerImage(isBoss, isSelected);
    }

    // The banner carries the number whenever the hero or the skull stands in its place.
    private void SetBannerImage(bool isBoss, bool isSelected)
    {
        m_bannerImage.Node.SetActive(isBoss || isSelected);
        m_bannerImage.Sprite = Theme.Piece("button", isSelected ? ButtonStyle.Reward : ButtonStyle.Danger);
        m_bannerText.Text = isBoss ? m_i18N.Get("map.boss_stage", m_number.Text) : m_number.Text;
    }
}
