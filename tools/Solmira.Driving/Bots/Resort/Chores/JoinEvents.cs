using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Events.Modules;

namespace Solmira.Driving.Bots.Resort.Chores;

/// <summary>Takes an event's prizes as they are reached, and closes it when it is over.</summary>
internal sealed class JoinEvents(GameDriver game) : IChore
{
    public bool TryDo()
    {
        if (game.EventIcons.Find(icon => HasEnded(icon.Event!) || Prize(icon) >= 0) is not { Event: { } due } icon)
            return false;
        if (HasEnded(due))
        {
            game.OpenResult(due);
            if (game.Sees("GenericScreen/Confirm"))
                game.Tap("GenericScreen/Confirm");
            else
                game.ClaimResult();
            return true;
        }
        var prize = Prize(icon);
        game.OpenEvent(due);
        if (game.MilestoneCards is [])
            game.ShowEventTab("Prizes");
        game.ClaimMilestone(prize);
        return true;
    }

    private bool HasEnded(IEvent one) => one.DateRange.End < game.Now;

    /// <summary>The first that can be claimed and put away, or -1.</summary>
    private int Prize(HUDEvent icon) =>
        icon.m_notificationIcon.IsActiveSelf && icon.Event!.GetModules<MilestonesEventModule>() is [var ladder, ..]
            ? ladder.MilestonesGroups.FindIndex(group =>
                ladder.CanMilestoneGroupClaim(group) && game.Resolve<IRewardService>().CanClaim(group.Rewards)
            )
            : -1;
}
