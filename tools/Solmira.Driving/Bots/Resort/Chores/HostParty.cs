using Solmira.Resort.Activities.Party;
using Solmira.Resort.Trade;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Fills a party's crates booth by booth, and claims before the guests leave.</summary>
internal sealed class HostParty(GameDriver game, Plan plan) : IChore
{
    public bool TryDo()
    {
        if (game.Parties.CurrentPartyRoom is not { Started: true } party)
            return false;
        var crates =
            from booth in party.Requirements.Index()
            from crate in booth.Item.Index()
            where
                crate.Item is DealItemRequirement { IsDone: false, CanDeliver: true } asked
                && plan.Orders.CanGiveAway(asked.ItemRequirement)
            select (Booth: booth.Index, Crate: crate.Index);
        if (crates.ToList() is [var next, ..])
        {
            game.OpenParty();
            game.FillCrate(next.Booth, next.Crate);
        }
        else if (party.FilledLanes == party.TotalLanes || (party.FilledLanes > 0 && IsLastChance(party)))
        {
            game.OpenParty();
            game.ClaimParty();
        }
        else
            return false;
        return true;
    }

    private bool IsLastChance(IPartyRoom party) =>
        plan.SecondsLeft < 90 && game.Now + party.LeftTimeToEndPartyRoom < Visit.At(game.Now).Next.Start.AddMinutes(2);
}
