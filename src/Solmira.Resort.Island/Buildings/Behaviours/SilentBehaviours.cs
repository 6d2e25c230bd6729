namespace Solmira.Resort.Buildings.Behaviours;

internal sealed class DefaultBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) { }
}

/// <summary>A visitor may look, but not use.</summary>
internal sealed class FriendModeBuldingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) { }
}

internal sealed class BlockedBuildingBehaviour : BuildingBehaviourBase
{
    public override void OnViewClick(Vector2 position) => Log.Info("BlockedBuildingBehaviour::OnViewClick()");
}
