using Solmira.Resort.Production.Workshops;

namespace Solmira.Driving;

/// <summary>Plays the halls of the mill and the college through the pointer. Products are named by their item keys.</summary>
internal static class WorkshopDriving
{
    extension(GameDriver game)
    {
        public WorkshopScreen Hall => game.Resolve<ScreenManager>().GetScreen<WorkshopScreen>();
        public List<WorkshopScreenItem> Machines => game.Hall.WorkshopScreenItemList;

        public void OpenHall(string modelKey)
        {
            game.TapBuilding(modelKey);
            game.Until(game.Hall.IsShown);
            game.Wait(0.5);
        }

        public WorkshopJobView PacketOf(string product) =>
            game.Hall.WorkshopJobs.FirstOrDefault(card =>
                card.Node.IsActiveSelf && card.Job.Product?.ItemId == game.Item(product).Id
            ) ?? throw new DriverException($"The hall has no card for \"{product}\".");

        /// <summary>Carries a card to each of some machines in one drag, over the heads of those between.</summary>
        public void FeedMachines(string product, params int[] machines)
        {
            game.Press(game.PacketOf(product).m_itemView.Icon);
            game.MoveTo(game.Hall.m_workshopName, 0);
            foreach (var machine in machines)
            {
                game.MoveTo(game.PointOf(machine), 0);
                game.Step();
            }
            game.Release();
            game.Wait(0.5);
        }

        /// <summary>Presses a machine, and swipes on to another if one is given.</summary>
        public void CollectMachines(int first, int? last = null)
        {
            if (last is null)
                game.Tap(game.PointOf(first));
            else
                game.Drag(game.PointOf(first), game.PointOf(last.Value));
            game.Wait(0.3);
        }

        public void HurryMachine(int machine) => game.TapTwice(game.Machines[machine].SpeedUpButton);

        public void BuyMachine() => game.TapTwice(game.Hall.m_buySlotButton.Button);

        private Int2 PointOf(int machine) =>
            ((Target)game.Machines[machine].m_machineState).In(game.See())?.Point
            ?? throw new DriverException($"Machine {machine} is not shown.");
    }
}
