using Solmira.Resort.Activities.Party;
using Solmira.Resort.Activities.Party.Screens;
using Solmira.Resort.Trade;

namespace Solmira.Driving;

/// <summary>Throws parties.</summary>
internal static class PartyDriving
{
    private const double SETTLE_SECONDS = 0.6;
    private const double FAREWELL_SECONDS = 2.2;
    private const int LAGOON = 3;

    extension(GameDriver game)
    {
        public IPartyRoomManager Parties => game.Resolve<IPartyRoomManager>();

        public IPartyRoom Party => game.Parties.CurrentPartyRoom ?? throw new DriverException("There is no party.");

        public PartyRoomScreen PartyScreen => game.Resolve<ScreenManager>().GetScreen<PartyRoomScreen>();

        /// <summary>Opens its land and restores it, free and at once.</summary>
        public void RestoreTent()
        {
            game.Land.Unlock(LAGOON);
            game.BuildingOf(PartyRoomManager.KEY).ForceImmediateBuildingUpgrade(1);
            game.Wait(3);
        }

        /// <summary>By the HUD's button.</summary>
        public void OpenParty()
        {
            game.Tap(game.Resolve<HUDPartyRoom>());
            game.Wait(SETTLE_SECONDS);
        }

        /// <summary>Gives the player what crates ask for.</summary>
        public void StockCrates(params IEnumerable<IDealRequirement> crates) =>
            game.Give(crates.Cast<DealItemRequirement>().Select(crate => crate.ItemRequirement));

        public void TapCrate(int booth, int crate)
        {
            game.Tap($"Booth{booth}/Crate{crate}");
            game.Wait(SETTLE_SECONDS);
        }

        public void FillCrate(int booth, int crate)
        {
            game.TapCrate(booth, crate);
            game.Tap("Load");
            game.Wait(SETTLE_SECONDS);
        }

        /// <summary>With goods out of nowhere. It sees off the level-ups that this brings.</summary>
        public void FillBooth(int booth)
        {
            foreach (var (index, crate) in game.Party.Requirements[booth].Index().Where(entry => !entry.Item.IsDone))
            {
                game.StockCrates(crate);
                game.FillCrate(booth, index);
                game.HearOut();
            }
        }

        /// <summary>Confirms, if the game asks, and watches the guests go.</summary>
        public void ClaimParty()
        {
            game.Tap(game.PartyScreen.StartPartyButton);
            game.Wait(SETTLE_SECONDS);
            if (game.Resolve<ScreenManager>().IsShown<PartyRoomPopUpScreen>())
                game.Tap("Confirm");
            game.Wait(FAREWELL_SECONDS);
        }
    }
}
