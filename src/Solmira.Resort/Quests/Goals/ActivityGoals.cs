using Solmira.Resort.Activities.Party;
using Solmira.Resort.Economy.Catalogue;
using Solmira.Resort.UI.Cells;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Resort.Quests.Goals;

/// <summary>Nothing that is cleared comes back, so it credits what the player's land no longer has.</summary>
[StoredAs("CleanFixableGoal")]
internal sealed class CleanFixableGoal() : CountingGoal<OnFixedFixableSignal>(GoalType.CLEAN_FIXABLE)
{
    [Inject]
    private readonly FixableService m_fixableService = null!;

    protected override Sprite? Icon => m_assetService.GetIcon(GoalAssets.FIXABLE);

    protected override void StartRetroactiveStatus() =>
        DoneQuantity = Math.Max(DoneQuantity, Quantity - m_fixableService.OnOpenLand.Count());
}

/// <summary>A goal under the picture of the party tent.</summary>
internal abstract class PartyGoal<TSignal>(GoalType type) : CountingGoal<TSignal>(type)
    where TSignal : class
{
    public override Sprite? Sign => GoalAssets.SignOf(BuildingType.Party_Room);

    protected override Sprite? Icon => m_assetService.GetBuildingSpriteByLevel(PartyRoomManager.KEY, 1);
}

/// <summary>Counts every party that ends, also one that runs out.</summary>
[StoredAs("StartPartyGoal")]
internal sealed class StartPartyGoal() : PartyGoal<OnCompletePartyRoomSignal>(GoalType.START_PARTY);

[StoredAs("StartFullPartiesGoal")]
internal sealed class StartFullPartiesGoal() : PartyGoal<OnCompletePartyRoomSignal>(GoalType.START_FULL_PARTIES)
{
    protected override object?[] TextParameters =>
        [Texts.Get($"building.{BuildingType.Party_Room}.{PartyRoomManager.KEY}.name")];

    protected override bool Accepts(OnCompletePartyRoomSignal signal) =>
        signal is { FilledLanes: >= PartyRoomManager.BOOTHS, ByTime: false };
}

[StoredAs("FillPartyRoomCrateGoal")]
internal sealed class FillPartyRoomCrateGoal()
    : PartyGoal<OnCompleteDealPartyRoomSignal>(GoalType.FILL_PARTY_ROOM_CRATE);
