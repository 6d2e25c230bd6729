using Solmira.Common.Core.Audio;
using Solmira.Common.UI.Feedback;
using Solmira.Resort.Buildings;
using Solmira.Resort.Production.Rooms;
using Solmira.Resort.UI;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.UI.Prices;

namespace Solmira.Resort.Activities.Party.Screens;

/// <summary>The garden: three booths of crates and a table of prizes, or drawn curtains and what the guests will want.</summary>
internal sealed partial class PartyRoomScreen : UIScreen<PartyRoomScreenController>, IBuildingScreen
{
    private const string CANT_CLAIM_FLOATING_TEXT = "screen.party_room.cant_claim";
    private const string LAMPS_WAITING = "LampAnimation";
    private const string LAMPS_CRATE = "LampAnimation2";
    private const string LAMPS_BOOTH = "LampAnimation3";
    private const string LAMPS_STILL = "LampStop";

    /// <summary>For the cheers and the prizes' flight.</summary>
    private const float FAREWELL_SECONDS = 1.8f;

    private static readonly AudioEvent s_farewell = new("play_party_room_complete");

    internal required Countdown m_countdown;
    internal required Label m_timeTitleText;
    internal required ProgressBar m_slider;
    internal required Node[] m_completeChecks;
    internal required ButtonFace m_completeButtonFace;
    internal required Label m_completeButtonText;
    internal required Node m_nextProducts;
    internal required ItemView[] m_nextProductViews;
    internal required PartyRoomGroupView[] m_groupViews;
    internal required Animator m_lamps;
    internal required HostFigure m_host;
    internal required Harvest m_harvest;
    internal required Node m_confetti;

    [Inject]
    private readonly IPartyRoomManager m_partyRoomManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly AssetService m_assetService = null!;

    [Inject]
    private readonly Announcer m_announcer = null!;

    [Inject]
    private readonly AudioManager m_audioManager = null!;

    private (IPartyRoom? Party, bool IsStarted) m_currentState;
    private int m_requirementsCompleted;
    private double? m_farewellEnd;

    public required Node TimerContainer { get; init; }

    /// <summary>The prizes, with the slider under them.</summary>
    public required Node RewardsContainer { get; init; }

    public required Button StartPartyButton { get; init; }
    public required GemPriceButton SpeedUpButton { get; init; }
    public required PartyRoomRequirementGroupView[] Booths { get; init; }

    public string BuildingModelKey => m_partyRoomManager.BuildingKey;

    protected override void OnInit()
    {
        m_countdown.Format = static left => left.FormatTimeWithZeros(spaceBetweenTime: true);
        StartPartyButton.Clicked += Claim;
        SpeedUpButton.Confirmed += () => Controller.OnSkip();
        Listen<OnCompleteDealPartyRoomSignal>(OnCrateFilled);
    }

    protected override void OnBeforeShow()
    {
        m_currentState = default;
        m_farewellEnd = null;
        m_confetti.SetActive(false);
        Follow();
    }

    protected override void OnUpdate()
    {
        if (IsClosing)
            return;
        if (m_farewellEnd is null)
            Follow();
        else if (Time.UnscaledNow >= m_farewellEnd)
            Hide();
    }

    protected override void OnAfterHide() => Array.ForEach(Booths, booth => booth.SetOpen(false));

    private void Follow()
    {
        if (Controller.CurrentPartyRoom is not { } party)
        {
            Hide();
            return;
        }
        if (m_currentState != (party, party.Started))
            Rebuild(party);
        if (party.Started)
            m_countdown.Show(party.LeftTimeToEndPartyRoom, TimeSpan.FromSeconds(party.Duration));
        else
        {
            m_countdown.Show(party.LeftTimeToStartPartyRoom, TimeSpan.FromSeconds(party.Cooldown));
            SpeedUpButton.Price = Controller.SpeedUpCost;
        }
    }

    private void Rebuild(IPartyRoom party)
    {
        var isStarted = party.Started;
        m_currentState = (party, isStarted);
        m_timeTitleText.Text = m_i18N.Get(
            isStarted ? "screen.party_room.party_active_timer" : "screen.party_room.party_prepartion_timer"
        );
        StartPartyButton.Node.SetActive(isStarted);
        RewardsContainer.SetActive(isStarted);
        SpeedUpButton.Node.SetActive(!isStarted);
        m_nextProducts.SetActive(!isStarted);
        m_lamps.Play(isStarted ? LAMPS_STILL : LAMPS_WAITING);

        foreach (var (lane, booth) in Booths.Index())
        {
            var crates = party.Requirements.ElementAtOrDefault(lane) ?? [];
            booth.SetInfo(crates, lane, Controller.XpMultiplier, Controller.SoftCurrencyMultiplier);
            booth.SetOpen(isStarted && lane < party.TotalLanes);
        }
        foreach (var (index, view) in m_groupViews.Index())
            view.Show(party.PartyRoomGroups.ElementAtOrDefault(index));
        ShowNextProducts(party);
        UpdateProgress(party, seconds: 0);
    }

    // Every booth asks for the same.
    private void ShowNextProducts(IPartyRoom party)
    {
        var crates = party.Requirements.ElementAtOrDefault(0) ?? [];
        foreach (var (index, view) in m_nextProductViews.Index())
            view.Node.SetActive(index < crates.Count);
        foreach (var (view, crate) in m_nextProductViews.Zip(crates))
            view.Construct(new ItemViewParam(m_itemManager.GetItem(crate.ItemId), DisableBG: true));
    }

    private void OnCrateFilled(OnCompleteDealPartyRoomSignal signal)
    {
        var isBoothFull = signal.FilledLanes != m_requirementsCompleted;
        m_lamps.Play(isBoothFull ? LAMPS_BOOTH : LAMPS_CRATE);
        if (isBoothFull)
            m_host.Cheer();
        if (m_currentState.Party is { } party)
            UpdateProgress(party, seconds: 0.3f);
    }

    private void UpdateProgress(IPartyRoom party, float seconds)
    {
        var filled = m_requirementsCompleted = party.FilledLanes;
        ShowClaimButton(canClaim: filled > 0);
        foreach (var (index, check) in m_completeChecks.Index())
            check.SetActive(index < filled);

        // The slider runs from the first check to the last.
        var target = MathX.Clamp01((filled - 1f) / Math.Max(1, party.TotalLanes - 1));
        if (seconds > 0)
            Tween.Value(m_slider.Value, target, seconds, m_slider.Jump).Ease(Ease.InSine);
        else
            m_slider.Jump(target);
    }

    // It stays usable while it looks grey, so that a tap can say what is missing.
    private void ShowClaimButton(bool canClaim)
    {
        var key = canClaim ? PartyAssets.CLAIM_BUTTON_KEY : PartyAssets.CANT_CLAIM_BUTTON_KEY;
        m_completeButtonFace.Sprites = Theme.Faces(canClaim ? ButtonStyle.Primary : ButtonStyle.Stone) with
        {
            Normal = m_assetService.GetButtonSprite(key)!,
        };
        m_assetService.ChangeFontByPreset(
            m_completeButtonText,
            canClaim ? FontStyleType.Green : FontStyleType.DarkBrown
        );
    }

    private void Claim()
    {
        if (Controller.CurrentPartyRoom is not { FilledLanes: > 0 } party)
            m_announcer.Refuse(CANT_CLAIM_FLOATING_TEXT);
        else if (party.FilledLanes == party.TotalLanes)
            CompleteParty();
        else
            m_screenManager
                .GetScreen<PartyRoomPopUpScreen>()
                .Show(new PartyRoomPopUpScreenController(m_partyRoomManager, CompleteParty));
    }

    private void CompleteParty()
    {
        Controller.OnComplete();
        var won = m_groupViews[..m_requirementsCompleted];
        foreach (var group in won)
            group.ExplosionGroup(m_harvest);
        m_announcer.SayGained(won.SelectMany(group => group.Prizes));
        SeeOff();
    }

    private void SeeOff()
    {
        CanvasGroup.Interactable = false;
        m_audioManager.PostEvent(s_farewell);
        m_lamps.Play(LAMPS_BOOTH);
        m_host.Cheer();
        m_confetti.SetActive(true);
        m_farewellEnd = Time.UnscaledNow + FAREWELL_SECONDS;
    }
}
