namespace Solmira.Resort.Buildings.Views;

/// <summary>Points of the world on a building.</summary>
internal static class BuildingCentres
{
    extension(BuildingView view)
    {
        /// <summary>The middle of its footprint, from its position.</summary>
        public Vector2 FootprintCenter
        {
            get
            {
                var size = view.IsoTile.GetSize(view.IsFlipped);
                return view.Node.FindInParents<Grid>()!.CellToLocal(size) / 2;
            }
        }

        /// <summary>The middle of all that it shows.</summary>
        public Vector2 CenterBuildingView() =>
            view.SkeletonAnimation is null
                ? view.CenterBuildingViewWithZ()
                : view
                    .Renderers.Aggregate(new Rect(view.Node.Position, default), (box, part) => box.Union(part.Bounds))
                    .Center;

        /// <summary>The middle of its first renderer.</summary>
        public Vector2 CenterBuildingViewWithZ()
        {
            if ((view.SkeletonAnimation is null ? view.SpriteRenderer : view.Renderers[0]) is { } renderer)
                return renderer.Bounds.Center;
            Log.Warning($"{view.Node.Name} has no SpriteRenderer; its position stands for its centre.");
            return view.Node.Position;
        }

        /// <summary>Where its timer and its level badge go.</summary>
        public Vector2 LevelCenterBuildingView() =>
            view.HasTimerPositionOverride ? view.OverridenTimerPosition : view.CenterBuildingViewWithZ();
    }
}
