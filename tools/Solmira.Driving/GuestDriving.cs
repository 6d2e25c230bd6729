using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Views;

namespace Solmira.Driving;

/// <summary>Watches and directs the resort's guests.</summary>
internal static class GuestDriving
{
    extension(GameDriver game)
    {
        public Actor3DSpawnManager Crowd => game.Resolve<Actor3DSpawnManager>();

        /// <summary>A guest without errands of their own, who stands on a cell until sent somewhere.</summary>
        public ActorView GuestAt(Int2 cell)
        {
            game.Crowd.RefreshCharacters(game.Crowd.SpawnedActors.Count + 1);
            var guest = game.Crowd.SpawnedActors[^1];
            guest.m_characterInteractionHandler.StopAllRoutines();
            guest.TeleportToValidLocation(cell);
            return guest;
        }

        /// <summary>Puts a finished building on the map: on free land with a cell to spare all round, unless told where.</summary>
        public BuildingView Erect(string modelKey, Int2? origin = null, bool isFlipped = false)
        {
            var size = game.TileOf(modelKey).GetSize(isFlipped);
            var id = game.PutOnMap(
                modelKey,
                origin ?? game.FreeLand(size.X + 2, size.Y + 2) + new Int2(1, 1),
                isFlipped
            );
            var view = game.Resolve<BuildingService>().BuildingViews.First(view => view.TileInstanceId == id);
            if (view.Building!.Level < 1)
                view.Building.ForceImmediateBuildingUpgrade(1);
            game.Step(2);
            return view;
        }

        /// <summary>Has a new guest walk to a place from some cells away.</summary>
        public ActorView SendGuestTo(IBuildingInteractable place)
        {
            var (map, door) = (game.Map(), game.Map().WorldToCell(place.EntranceTarget.Position));
            var guest = game.GuestAt(door);
            foreach (var cell in new CellBounds(door - new Int2(3, 3), new Int2(7, 7)))
            {
                guest.TeleportToValidLocation(cell);
                if (
                    Vector2.Distance(guest.Node.Position, map.GetCellCenterWorld(door)) > 2
                    && map.GetTile(cell) is null
                    && guest.SetDestination(door, place, null)
                )
                    return guest;
            }
            throw new DriverException($"No way leads to \"{place.IconKey}\".");
        }
    }
}
