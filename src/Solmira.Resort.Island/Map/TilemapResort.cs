using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Editing.Screen;
using Solmira.Resort.Loading;
using Solmira.Resort.World.Layout;
using Solmira.Resort.World.Neighborhoods.Locking;
using Solmira.Resort.World.Neighborhoods.Unlocking;
using Solmira.Resort.World.Pointing;
using Solmira.Resort.World.Tiles;
using Solmira.Resort.World.Tiles.Sorting;

namespace Solmira.Resort.Map;

/// <summary>The map's root. It keeps the tiles' sprites hidden until the resort has loaded.</summary>
internal sealed class TilemapResort : Component, IOnLoadComplete, IOnFriendLoadComplete
{
    private const int SORT_STEP = 5;

    /// <summary>The grid with its tilemaps, all empty: loading lays the tiles.</summary>
    public static Node Template()
    {
        var slots = Layer(TilemapEnum.Slots, SortingLayers.TILEMAP_GROUND, 0);
        return new Node("Map")
            .With(new Grid(), new TilemapResort(), new DefaultClickHandler())
            .Add(
                SeaPlaneClickHandler.Template(),
                slots,
                Layer(TilemapEnum.WaterDecals, SortingLayers.TILEMAP_GROUND, 100),
                Layer(TilemapEnum.TerrainTransitionTiles, SortingLayers.TILEMAP_GROUND, 110),
                Layer(TilemapEnum.TerrainWaterTopDecals, SortingLayers.TILEMAP_GROUND, 120),
                Layer(TilemapEnum.Neighborhoods, SortingLayers.TILEMAP_GROUND, 200)
                    .With(new TilemapCollider(), new ClickReceiver()),
                Layer(TilemapEnum.EditModeHiddenBuildingsTilemap, SortingLayers.TILEMAP_DYNAMIC, -1)
                    .With(new TilemapCollider(), new HiddenBuildingsTilemapClickReceiver()),
                Scenery(TilemapEnum.SmallRocks, SortingLayers.WORLD),
                Scenery(TilemapEnum.MountainsTerrain, SortingLayers.WORLD),
                Scenery(TilemapEnum.Mountains2ndLayer, SortingLayers.WORLD),
                Scenery(TilemapEnum.Mountains3rdLayer, SortingLayers.WORLD),
                Layer(TilemapEnum.Buildings, SortingLayers.TILEMAP_DYNAMIC, 0)
                    .With(
                        new BuildingsTilemapSort(),
                        new BuildingsTilemapLockColorHandler(),
                        new TilemapLayerCollision(slots.Get<Tilemap>())
                    ),
                Layer(TilemapEnum.Shop, SortingLayers.TILEMAP_EDITOR, 0),
                Layer(TilemapEnum.Clouds, SortingLayers.TILEMAP_EDITOR, 0).With(new TilemapSort(SORT_STEP)),
                Layer(TilemapEnum.DebugTilemap, SortingLayers.OVER_ALL, 0)
            );
    }

    public void OnLoadComplete() => ShowTiles(true);

    protected override void OnCreate() => ShowTiles(false);

    private static Node Layer(TilemapEnum name, string layer, int order) =>
        new Node(name.ToString()).With(
            new Tilemap(),
            new TilemapRenderer { SortingLayer = layer, SortingOrder = order }
        );

    private static Node Scenery(TilemapEnum name, string layer) =>
        Layer(name, layer, 0).With(new TilemapSort(SORT_STEP), new TilemapLockColorHandler());

    private void ShowTiles(bool isShown) =>
        Node.FindAll<TilemapRenderer>(includeInactive: true).ForEach(renderer => renderer.Enabled = isShown);
}
