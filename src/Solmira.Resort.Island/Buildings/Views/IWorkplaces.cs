namespace Solmira.Resort.Buildings.Views;

/// <summary>What a building on the map needs to know of the work that is done in it.</summary>
internal interface IWorkplaces
{
    /// <summary>Links a building to its queue, and fills that.</summary>
    void Fetch(IBuilding building);

    IWorkSign AddSign(BuildingView view);

    /// <summary>All that can ever be made there; empty if it makes nothing.</summary>
    List<WorkProduct> ProductsOf(IBuilding building);
}

/// <param name="IsUnlocked">By the player's level and the resort's.</param>
internal readonly record struct WorkProduct(int ItemId, bool IsUnlocked);

/// <summary>Tells on the map how a building's work goes.</summary>
internal interface IWorkSign
{
    void Restart(Guid building);
}
