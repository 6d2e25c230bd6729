using Solmira.Resort.Editing;
using Solmira.Resort.World.Tiles;

namespace Solmira.Resort.Map;

/// <summary>Has the tiles that depend on their neighbours look at them again, now that all are laid.</summary>
[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class RefreshTilesLoadingOperation(List<Tilemap> tilemaps) : SimpleLoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to Refresh tiles";
    public override string FailDescription => "There was an error refreshing tiles." + TRY_AGAIN;

    protected override void Start(LoadingArguments args)
    {
        foreach (var tilemap in tilemaps.Where(tilemap => tilemap.Name != nameof(TilemapEnum.Buildings)))
            tilemap.RefreshAllTiles();
        Succeed();
    }
}

[LoadingGroup(GroupNames.GAME, GroupNames.FRIEND_LOAD)]
internal sealed class SortAllTilemapsLoadingOperation(WorldManager worldManager) : LoadingOperation
{
    public override float Progress => 0;
    public override string FailTitle => "Failed to Refresh tiles";
    public override string FailDescription => "There was an error refreshing tiles." + TRY_AGAIN;

    public override IEnumerator<Wait> Load(LoadingArguments args)
    {
        yield return Wait.Frame;
        worldManager.Initialize();
        worldManager.ApplyAndSortAllTilemaps();
        Succeed();
    }
}
