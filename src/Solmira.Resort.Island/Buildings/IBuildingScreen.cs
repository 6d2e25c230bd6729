namespace Solmira.Resort.Buildings;

/// <summary>Shows a building from within, so that "here" is where the building stands.</summary>
internal interface IBuildingScreen
{
    string BuildingModelKey { get; }
}
