using Solmira.Common.UI.Feedback;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Shop.Purchases;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Shop.Chains;

/// <summary>One step's booth: its reward, and the button that pays for it once the steps before it are taken.</summary>
internal sealed class ChainOfferStepView : Component
{
    public enum StepState
    {
        None,
        Locked,
        Available,
        Bought,
    }

    private const string ART = "resort/places/offers/step-";

    internal required ItemRewardView m_rewardView;
    internal required Image m_face;
    internal required Label m_number;
    internal required Label m_name;
    internal required Node m_glow;
    internal required Node m_lockedTag;
    internal required Node m_boughtMark;
    internal required Button m_button;
    internal required Label m_buttonText;
    internal required Image m_buttonIcon;
    internal required TooltipConfirmSpendHC m_confirmation;

    [Inject]
    private readonly ChainOfferManager m_manager = null!;

    [Inject]
    private readonly ChainOfferPersistence m_persistence = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly IIAPManager m_iapManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly ExplosionService m_explosionService = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly I18N m_i18N = null!;

    public ChainOfferStepData ChainOfferStep { get; private set; } = null!;
    public StepState CurrentStepState { get; private set; }
    public Reward StepReward => ChainOfferStep.Rewards[0];
    public Requirement StepRequirement => ChainOfferStep.Requirements[0];
    public int StepIndex => ChainOfferStep.StepIndex;

    public static Node Template() =>
        Kit.Stack(
                Kit.Picture(ART + "locked", out var face),
                Kit.Number(out var number).Pinned(Anchor.Top, 0, -44),
                Kit.Icon("effects/rays", 220).Spinning(14).Pinned(Anchor.Center, 0, 40).Out(out var glow),
                ResortKit.Reward(out var reward, 176, isFramed: false).Pinned(Anchor.Center, 0, 30),
                Kit.Text(Theme.Subheading, out var name).Wide(210).Pinned(Anchor.Center, 0, -100),
                Kit.Icon("lock", 68).Named("Locked").Pinned(Anchor.Center, 92, 120).Out(out var locked),
                Kit.Icon("check", 96).Named("Taken").Pinned(Anchor.Bottom, 0, 68).Out(out var bought),
                Kit.Button(
                        ButtonStyle.Primary,
                        out var button,
                        Kit.Icon(out var icon, 50),
                        Kit.Number(out var text),
                        TooltipConfirmSpendHC.Template(out var confirmation)
                    )
                    .Named("Take")
                    .Sized(216, 100)
                    .Pinned(Anchor.Bottom, 0, 64)
            )
            .With(
                new ChainOfferStepView
                {
                    m_rewardView = reward,
                    m_face = face,
                    m_number = number,
                    m_name = name,
                    m_glow = glow,
                    m_lockedTag = locked,
                    m_boughtMark = bought,
                    m_button = button,
                    m_buttonText = text,
                    m_buttonIcon = icon,
                    m_confirmation = confirmation,
                }
            );

    /// <summary>A step that gives or costs nothing has no card.</summary>
    public void SetChainOfferStep(ChainOfferStepData step)
    {
        ChainOfferStep = step;
        Node.SetActive(step is { Rewards: [_, ..], Requirements: [_, ..] });
        if (!Node.IsActiveSelf)
        {
            Log.Error($"Chain Offer Step {step.Key} has no requirement or reward!");
            return;
        }
        Node.Named($"Step_{StepIndex}");
        m_rewardView.Construct(StepReward);
        (m_number.Text, m_name.Text) = ($"{StepIndex}", m_rewardView.RewardTitle);
        SetRequirementButton();
        UpdateStepState(shouldTriggerAnimation: false);
    }

    public void UpdateStepState(bool shouldTriggerAnimation)
    {
        var before = CurrentStepState;
        CurrentStepState = (StepIndex - m_persistence.GetChainOfferProgress(ChainOfferStep.ChainOfferKey)) switch
        {
            < 0 => StepState.Bought,
            0 => StepState.Available,
            _ => StepState.Locked,
        };
        RefreshStepState();
        if (shouldTriggerAnimation && CurrentStepState == StepState.Bought && before != StepState.Bought)
            m_explosionService.DoRewardExplosion(StepReward, m_rewardView.Node.Position);
    }

    public void RefreshStepState()
    {
        var isOpen = CurrentStepState == StepState.Available;
        m_face.Sprite = Art.Get(ART + $"{CurrentStepState}".ToLowerInvariant());
        m_glow.SetActive(isOpen);
        m_lockedTag.SetActive(CurrentStepState == StepState.Locked);
        m_boughtMark.SetActive(CurrentStepState == StepState.Bought);
        m_button.Node.SetActive(CurrentStepState != StepState.Bought);
        m_button.AllowIf(isOpen, "greyed.earlier_steps");
        m_buttonIcon.Color = isOpen ? Color.White : Theme.Stone.Base;
        m_assetService.ChangeFontByPreset(m_buttonText, isOpen ? FontStyleType.Green : FontStyleType.Gray);
    }

    public void SetRequirementButton()
    {
        var (text, icon) = StepRequirement switch
        {
            IAPRequirement { IAPData: { } product } => (m_iapManager.FetchPrice(product), null),
            AdvertiseRequirement => (
                m_i18N.GetOrDefault("screen.chain_offer.watch_ad", "Watch Ad"),
                Art.Get("resort/icons/film")
            ),
            ItemRequirement { Quantity: 0 } => (m_i18N.GetOrDefault("screen.chain_offer.free_item", "Free"), null),
            ItemRequirement price => (
                $"{price.Quantity:N0}",
                m_assetService.GetItemSprite(m_itemManager.GetItem(price.ItemId))
            ),
            _ => ("-", null),
        };
        (m_buttonText.Text, m_buttonIcon.Sprite) = (text, icon);
        m_buttonIcon.Node.SetActive(icon is not null);
    }

    public void OnButtonClick()
    {
        if (StepRequirement is ItemRequirement price && !m_requirementService.CanConsume(price))
            m_announcer.Refuse("screen.chain_offer.too_few_gems");
        else if (StepRequirement is ItemRequirement { ItemId: (int)ItemID.Hard_Currency, Quantity: > 0 })
            m_confirmation.ShowTooltip(Pay);
        else
            Pay();
    }

    protected override void OnCreate() => m_button.Clicked += OnButtonClick;

    // The answer may come when the card shows another step, so the step is handed along.
    private void Pay()
    {
        var step = ChainOfferStep;
        m_requirementService.Consume(StepRequirement, null, () => OnRequirementCompleted(step));
    }

    // The manager itself hears of a step bought with money, which may be delivered after a restart.
    private void OnRequirementCompleted(ChainOfferStepData step)
    {
        if (step.Requirements[0] is not IAPRequirement)
            m_manager.TakeStep(step);
    }
}
