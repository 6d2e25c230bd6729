using Solmira.Hosting.Seeing;
using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing;
using Solmira.Resort.Editing.Objects;
using Solmira.Resort.Editing.Screen;

namespace Solmira.Driving;

/// <summary>Buys, lifts, moves and places buildings with the pointer. A building's cell is its origin.</summary>
internal static class EditDriving
{
    private const int STAGE = 3;
    private const int MOST_STAGES = 20;

    extension(GameDriver game)
    {
        public WorldManager World => game.Resolve<WorldManager>();
        public DragObjectScreen DragScreen => game.Resolve<ScreenManager>().GetScreen<DragObjectScreen>();
        public MovableObject Lifted =>
            (MovableObject?)game.World.CurrentSelected ?? throw new InvalidOperationException("Nothing is lifted.");

        public Int2 CellOf(Component building) => game.Map().WorldToCell(building.Node.Position);

        /// <summary>Null unless a building covers the cell.</summary>
        public BuildingView? ViewAt(Int2 cell) =>
            game.Tiles.GetInstantiatedObjectAt(game.Map(), cell)?.FindInChildren<BuildingView>();

        /// <summary>Where a point of the world is seen now.</summary>
        public Int2 PointAt(Vector2 point)
        {
            var seen = Vector2.Round(game.WorldCamera.WorldToScreen(point));
            return new Int2((int)seen.X, (int)(game.Runtime.ScreenSize.Y - seen.Y));
        }

        /// <summary>Presses a building until it is lifted, and keeps the pointer down.</summary>
        public void Grab(BuildingView view)
        {
            game.Press(game.LookAtBuilding(view));
            game.Wait(MovableObject.CLICK_TO_SELECT_TIME + 0.1);
        }

        public void Lift(BuildingView view)
        {
            game.Grab(view);
            game.Release();
            game.Wait(0.3);
        }

        /// <summary>Drags the building that is held to a cell in view.</summary>
        public void CarryTo(Int2 cell)
        {
            var way = game.Map().CellToWorld(cell) - game.Lifted.Position;
            game.MoveTo(game.PointAt(game.WorldCamera.ScreenToWorld(Pointer.Position) + way));
            game.Step();
        }

        /// <summary>Brings the lifted building to any cell: by a click there, or by dragging if something is in the way.</summary>
        public void SendTo(Int2 cell)
        {
            var lifted = game.Lifted;
            var middle = game.Map().CellToWorld(cell) + lifted.BuildingView.FootprintCenter;
            var point = game.LookAt(middle);
            if (
                Pointer.NodesAt(Sight.ToScreen(point)) is [var front, ..]
                && front.FindInParents<Tilemap>() != game.Map()
                && front.FindInParents<Canvas>() is null
            )
                game.Tap(point);
            // In stages, since a drag towards the window's edge pans the map.
            for (var stage = 0; stage < MOST_STAGES && game.CellOf(lifted) is var from && from != cell; stage++)
            {
                var way = cell - from;
                game.Press(game.LookAt(lifted.Position + lifted.BuildingView.FootprintCenter));
                game.CarryTo(from + new Int2(Math.Clamp(way.X, -STAGE, STAGE), Math.Clamp(way.Y, -STAGE, STAGE)));
                game.Release();
            }
            game.Wait(0.3);
        }

        public void MoveBuilding(BuildingView view, Int2 cell)
        {
            game.Lift(view);
            game.SendTo(cell);
            game.Tap("Confirm");
            game.Wait(0.7);
        }

        /// <summary>Taps its card in the shop, which lifts a new or a stored copy.</summary>
        public void StartBuying(string key)
        {
            var card = game.FindCard(key);
            game.Tap(card.PlaceButton.Node.IsActive ? card.PlaceButton : card.BuyButton);
            game.Wait(0.6);
        }

        /// <summary>From its card to its place, which is the free land nearest to the middle unless one is given.</summary>
        public IBuilding BuyBuilding(string key, Int2? cell = null)
        {
            var (width, height) = game.TileOf(key).Size;
            var origin = cell ?? game.FreeLand(width, height);
            game.StartBuying(key);
            game.SendTo(origin);
            game.Tap("Confirm");
            if (game.World.IsInEditMode)
                game.Key(Key.Escape);
            game.Wait(0.7);
            return game.ViewAt(origin)!.Building!;
        }
    }
}
