using Solmira.Hosting.Seeing;
using Solmira.Resort.Economy.Drops;
using Solmira.Resort.World.CleanUp;

namespace Solmira.Driving;

/// <summary>Clears fixables from the map.</summary>
internal static class CleanUpDriving
{
    extension(GameDriver game)
    {
        /// <summary>Those on the player's land.</summary>
        public List<FixableView> Fixables => [.. game.Resolve<FixableService>().OnOpenLand];

        public List<WorldDrop> LyingDrops => game.Resolve<Node>(WorldDrop.CONTAINER).FindAll<WorldDrop>();

        /// <param name="picture">Such as "fallen_tree".</param>
        public FixableView Fixable(string picture) => game.Fixables.First(view => view.Node.Name == picture);

        /// <summary>Looks at it, and taps the part nearest to its middle that nothing covers.</summary>
        public void TapFixable(FixableView view)
        {
            var bounds = view.SpriteRenderer.Bounds;
            var middle = game.LookAt(bounds.Center);
            var offsets =
                from x in Enumerable.Range(-8, 17)
                from y in Enumerable.Range(-8, 17)
                orderby x * x + y * y
                select new Int2(x * 6, y * 6);
            game.Tap(offsets.Select(offset => middle + offset).FirstOrDefault(IsOnIt, middle));
            game.Wait(0.3);

            bool IsOnIt(Int2 point) => Pointer.NodesAt(Sight.ToScreen(point)).FirstOrDefault() == view.Node;
        }

        public void ClearFixable(FixableView view)
        {
            game.TapFixable(view);
            game.Tap("Clean");
            game.Wait(1);
        }

        /// <summary>Taps everything that lies on the ground once, the one in front first.</summary>
        public void PickUpDrops()
        {
            foreach (var drop in Enumerable.Reverse(game.LyingDrops).Where(drop => drop.Exists()))
                game.Tap(game.LookAt(drop.Node.Position));
        }
    }
}
