using Solmira.Resort.World.Editing;

namespace Solmira.Resort.World.Layout;

/// <summary>Builds the player's own city. A building that has lost its place goes into storage.</summary>
[LoadingGroup(GroupNames.GAME)]
internal sealed class ScenePersistenceLoadingOperation(WorldManager worldManager) : ScenePersistenceLoadingBase
{
    public override string FailTitle => "Failed to load scene persistence";
    public override string FailDescription => "There was an error loading scene persistence." + TRY_AGAIN;

    protected override void OnRestored()
    {
        worldManager.ApplyAndSortAllTilemaps();
    }
}
