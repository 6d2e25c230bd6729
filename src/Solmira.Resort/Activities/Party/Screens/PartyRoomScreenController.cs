using Solmira.Resort.Trade;
using Solmira.Resort.Trade.Algorithms;

namespace Solmira.Resort.Activities.Party.Screens;

/// <summary>Reads everything live, so that the screen follows a party that starts or ends under it.</summary>
internal sealed class PartyRoomScreenController(IPartyRoomManager manager) : IScreenController
{
    public IPartyRoom? CurrentPartyRoom => manager.CurrentPartyRoom;
    public int SpeedUpCost => manager.SpeedUpCost();

    /// <summary>A saved party whose lane has left the table pays the plain worth.</summary>
    public float XpMultiplier => Pricing?.XpMultiplier ?? 1;

    /// <inheritdoc cref="XpMultiplier"/>
    public float SoftCurrencyMultiplier => Pricing?.SoftCurrencyMultiplier ?? 1;

    private SoftCurrencyAndXPSourceAlgorithm? Pricing =>
        manager.PartyRoomTradeLane?.SourceAlgorithm as SoftCurrencyAndXPSourceAlgorithm;

    private IReadOnlyList<IReadOnlyList<IDealRequirement>> Requirements => CurrentPartyRoom?.Requirements ?? [];

    public void OnSkip() => manager.SkipCooldown();

    public void OnComplete() => manager.CompletePartyRoom();

    public PartyRoomGroup PartyRoomGroupByIndex(int index) =>
        CurrentPartyRoom?.PartyRoomGroups.FirstOrDefault(group => group.Index == index)
        ?? throw new ArgumentException($"[PartyRoomScreenController][PartyRoomGroupByIndex] index {index} not found");

    /// <summary>From 0 to 1.</summary>
    public float GetGroupProgress(int index) =>
        Requirements[index].Count(crate => crate.IsDone) / (float)Requirements[index].Count;

    public sealed class Factory(IPartyRoomManager manager, ScreenManager screenManager)
    {
        /// <summary>Makes a party first if there is none. Without one, nothing opens.</summary>
        public void Open()
        {
            if (manager.CurrentPartyRoom is null)
                manager.CreatePartyRoom(isFirst: true);
            if (manager.CurrentPartyRoom is not null)
                screenManager.GetScreen<PartyRoomScreen>().Show(new PartyRoomScreenController(manager));
        }
    }
}
