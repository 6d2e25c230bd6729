namespace Solmira.Resort.Activities.Party;

/// <summary>How far a party has come. Times are whole minutes.</summary>
internal abstract record PartyProgress
{
    protected PartyProgress(IPartyRoom party) =>
        (PartyId, TotalCrates, FilledCrates, TotalLanes, FilledLanes, Duration, TimeLeft) = (
            party.Id,
            party.TotalCrates,
            party.FilledCrates,
            party.TotalLanes,
            party.FilledLanes,
            (int)(party.Duration / 60),
            (int)party.LeftTimeToEndPartyRoom.TotalMinutes
        );

    public int PartyId { get; }
    public int TotalCrates { get; }
    public int FilledCrates { get; }
    public int TotalLanes { get; }
    public int FilledLanes { get; }
    public int Duration { get; }
    public int TimeLeft { get; protected init; }
}

/// <summary>The preparation is over, and the booths have opened.</summary>
internal sealed record OnStartPartyRoomSignal;

/// <summary>In whole minutes: the preparation, and what was left of it.</summary>
internal sealed record OnSkipCooldownPartyRoomSignal(int PartyId, int Cooldown, int LeftCooldown);

/// <summary>A crate has been filled.</summary>
internal sealed record OnCompleteDealPartyRoomSignal : PartyProgress
{
    public OnCompleteDealPartyRoomSignal(IPartyRoom party, int requirementIndex, int groupIndex, int itemId)
        : base(party) => (RequirementIndex, GroupIndex, ItemId) = (requirementIndex, groupIndex, itemId);

    public int RequirementIndex { get; }
    public int GroupIndex { get; }
    public int ItemId { get; }
}

/// <summary>A booth is full.</summary>
internal sealed record OnCompleteGroupDealPartyRoomSignal : PartyProgress
{
    public OnCompleteGroupDealPartyRoomSignal(IPartyRoom party, int groupIndex)
        : base(party) => GroupIndex = groupIndex;

    public int GroupIndex { get; }
}

/// <summary>A party has ended. The next one is current already.</summary>
internal sealed record OnCompletePartyRoomSignal : PartyProgress
{
    public OnCompletePartyRoomSignal(IPartyRoom party, bool byTime)
        : base(party) => (ByTime, TimeLeft) = (byTime, byTime ? -1 : TimeLeft);

    /// <summary>It ran out, and paid nothing.</summary>
    public bool ByTime { get; }
}
