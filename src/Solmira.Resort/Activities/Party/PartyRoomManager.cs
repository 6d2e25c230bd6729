using Solmira.Resort.Buildings;
using Solmira.Resort.Economy.Features;
using Solmira.Resort.Economy.Requirements;
using Solmira.Resort.Economy.SpeedUps;
using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Lanes;

namespace Solmira.Resort.Activities.Party;

/// <summary>Keeps one party going: when it is claimed or runs out, the next one's preparation begins.</summary>
internal interface IPartyRoomManager
{
    string BuildingKey { get; }
    IBuilding? Building { get; }
    TradeLane? PartyRoomTradeLane { get; }
    IReadOnlyList<PartyRoomGroup> PartyRoomGroupsData { get; }

    /// <summary>Null before the feature is unlocked, and when the tables allow none.</summary>
    IPartyRoom? CurrentPartyRoom { get; }

    bool IsFeatureUnlocked { get; }
    int FilledCrates { get; }

    /// <summary>The length of a preparation, in seconds.</summary>
    float TradeLaneCooldown { get; }

    int BoothQuantity { get; }

    void Load(IEnumerable<PartyRoomGroup> partyRoomGroups);

    /// <param name="isFirst">It needs no preparation.</param>
    void CreatePartyRoom(bool isFirst);

    void CompletePartyRoom();

    /// <summary>The caller makes sure that the player has the gems.</summary>
    void SkipCooldown();

    int SpeedUpCost();
}

/// <inheritdoc cref="IPartyRoomManager"/>
internal sealed class PartyRoomManager : IPartyRoomManager
{
    public const string KEY = FeatureKeys.PARTY_ROOM;
    public const int BOOTHS = 3;
    public const int CRATES_PER_BOOTH = 3;
    private const float FALLBACK_COOLDOWN = 86400;
    private const float FALLBACK_DURATION = 259200;

    [Inject]
    private readonly IPartyRoomPersistence m_persistence = null!;

    [Inject]
    private readonly IBuildingManager m_buildingManager = null!;

    [Inject]
    private readonly TradeLanesManager m_tradeLanesManager = null!;

    [Inject]
    private readonly DealItemRequirement.Factory m_crateFactory = null!;

    [Inject]
    private readonly PartyRoom.Factory m_partyFactory = null!;

    [Inject]
    private readonly SignalBus m_signalBus = null!;

    [Inject]
    private readonly FeatureManager m_featureManager = null!;

    [Inject]
    private readonly IRequirementService m_requirementService = null!;

    [Inject]
    private readonly ISpeedUpManager m_speedUpManager = null!;

    [Inject]
    private readonly IItemManager m_itemManager = null!;

    [Inject]
    private readonly IFriendMode m_friendMode = null!;

    private IPartyRoom? m_currentParty;
    private int m_currentPartyId;

    public string BuildingKey => KEY;
    public IBuilding? Building => field ??= m_buildingManager.GetBuilding(KEY);
    public TradeLane? PartyRoomTradeLane =>
        field ??= m_tradeLanesManager.GetTradeLanesByBuilding(Building).FirstOrDefault();
    public IReadOnlyList<PartyRoomGroup> PartyRoomGroupsData { get; private set; } = [];
    public IPartyRoom? CurrentPartyRoom => m_currentParty;
    public bool IsFeatureUnlocked => m_featureManager.IsFeatureUnlocked(KEY);
    public int FilledCrates => m_currentParty?.FilledCrates ?? 0;
    public float TradeLaneCooldown =>
        PartyRoomTradeLane?.Constants is [var seconds, ..] ? (float)seconds : FALLBACK_COOLDOWN;
    public int BoothQuantity => BOOTHS;

    private float TradeLaneDuration =>
        PartyRoomTradeLane?.Constants is [_, var seconds, ..] ? (float)seconds : FALLBACK_DURATION;

    private IPartyRoom Party => m_currentParty ?? throw new ArgumentNullException(nameof(m_currentParty));

    public void Load(IEnumerable<PartyRoomGroup> partyRoomGroups)
    {
        PartyRoomGroupsData = [.. partyRoomGroups.OrderBy(group => group.Index)];
        m_signalBus.Subscribe<OnStartPartyRoomSignal>(_ => m_persistence.SaveChanges());
        m_signalBus.Subscribe<OnCompleteDealPartyRoomSignal>(_ => m_persistence.SaveChanges());
        m_signalBus.Subscribe<OnFeatureUnlockedSignal>(OnFeatureUnlocked);

        if (m_persistence.PartyRoom is { } saved)
        {
            if (saved.DropUnknownItems(m_itemManager))
                m_persistence.SaveChanges();
            Begin(saved);
        }
        else if (IsFeatureUnlocked)
            CreatePartyRoom(isFirst: false);
    }

    public void CreatePartyRoom(bool isFirst)
    {
        if (m_friendMode.IsFriendMode)
            return;
        if (PartyRoomTradeLane?.GetTradeRequeriment() is not { } asked)
        {
            Log.Error("[PartyRoomManager][CreatePartyRoom] PartyRoomTradeLane is null");
            return;
        }
        var party = m_partyFactory.Create(
            m_currentPartyId + 1,
            isFirst ? 0 : TradeLaneCooldown,
            TradeLaneDuration,
            [.. Enumerable.Range(0, BOOTHS).Select(_ => Crates(asked))],
            PartyRoomGroupsData
        );
        m_persistence.SetPartyRoom(party);
        Begin(party);
    }

    public void CompletePartyRoom()
    {
        Party.Complete();
        Finish(byTime: false);
    }

    public void SkipCooldown()
    {
        var party = Party;
        m_requirementService.Consume(
            new ItemRequirement((int)ItemID.Hard_Currency, SpeedUpCost()),
            new RequirementAnalyticsInfo(ActionType.SpeedUp, AnalyticsOrigin.PartyRoom, "SpeedUp PartyRoom")
        );
        var skipped = new OnSkipCooldownPartyRoomSignal(
            party.Id,
            (int)(party.Cooldown / 60),
            (int)party.LeftTimeToStartPartyRoom.TotalMinutes
        );
        party.SkipCooldown();
        m_persistence.SaveChanges();
        m_signalBus.Fire(skipped);
    }

    public int SpeedUpCost() =>
        m_speedUpManager.Cost(
            SpeedUpType.FESTIVAL_STAGE,
            new Duration(milliseconds: Party.LeftTimeToStartPartyRoom.TotalMilliseconds)
        );

    private List<IDealRequirement> Crates(List<Requirement> asked) =>
        [
            .. asked
                .OfType<ItemRequirement>()
                .Select(item => m_crateFactory.Create(new(item, AnalyticsOrigin.PartyRoom))),
        ];

    private void Begin(IPartyRoom party)
    {
        (m_currentParty, m_currentPartyId) = (party, party.Id);
        party.OnFinishByTime += () => Finish(byTime: true);
        party.Init();
    }

    private void Finish(bool byTime)
    {
        var ended = new OnCompletePartyRoomSignal(Party, byTime);

        // Dropped first, so that it cannot be claimed again if no other can be made.
        if (!m_friendMode.IsFriendMode)
        {
            m_currentParty = null;
            m_persistence.SetPartyRoom(null);
        }
        CreatePartyRoom(isFirst: false);
        m_signalBus.Fire(ended);
    }

    private void OnFeatureUnlocked(OnFeatureUnlockedSignal signal)
    {
        if (signal.FeatureKey.Contains(KEY) && m_currentParty is null)
            CreatePartyRoom(isFirst: true);
    }
}
