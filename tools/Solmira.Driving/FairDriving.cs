using Solmira.Resort.Economy.Events;
using Solmira.Resort.Events.Hud;
using Solmira.Resort.Events.Screens;
using Solmira.Resort.Events.Screens.Milestones;
using Solmira.Resort.Events.Screens.Results;

namespace Solmira.Driving;

/// <summary>Uses the events' icons and screens through the pointer.</summary>
internal static class FairDriving
{
    extension(GameDriver game)
    {
        public List<HUDEvent> EventIcons => game.Resolve<HUDEvents>().GetActiveHUDEvents();
        public List<MilestoneView> MilestoneCards => game.Find<EventScreen>().Node.FindAll<MilestoneView>();

        public HUDEvent IconOf(IEvent one) =>
            game.EventIcons.Find(icon => icon.Event == one) ?? throw new DriverException($"{one.Data.Id} has no icon.");

        /// <summary>Presses an event's icon: by default the running contest's.</summary>
        public void OpenEvent(IEvent? one = null)
        {
            game.Tap(game.IconOf(one ?? game.Contest));
            game.Wait(1);
        }

        public void LeaveEvent()
        {
            game.Tap("EventScreen/Close");
            game.Wait(0.6);
        }

        /// <param name="title">"Prizes" or "Leaderboard".</param>
        public void TapEventTab(string title) =>
            game.Tap(game.Find<EventScreen>().m_tabButtons.Shown.First(tab => tab.m_text.Text == title));

        /// <inheritdoc cref="TapEventTab"/>
        public void ShowEventTab(string title)
        {
            game.TapEventTab(title);
            game.Wait(0.6);
        }

        /// <summary>Scrolls to a milestone, counted from 0, claims it and hears what is said.</summary>
        public void ClaimMilestone(int index)
        {
            var card = game.MilestoneCards[index];
            game.Find<MilestoneTabContainer>().ScrollToItem(card);
            game.Wait(0.5);
            game.Tap(card.m_claimButton);
            game.HearOut();
        }

        /// <summary>From an ended event's icon through its last conversation, to its result or its no-prize dialog.</summary>
        public void OpenResult(IEvent ended)
        {
            game.OpenEvent(ended);
            game.HearOut();
        }

        public void ClaimResult()
        {
            game.Tap(game.Find<EventHeroMomentScreen>().m_claimButton);
            game.Wait(0.6);
        }
    }
}
