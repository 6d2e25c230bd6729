using Solmira.Resort.Economy.Requirements;

namespace Solmira.Resort.World.Neighborhoods.Unlocking;

internal sealed class NeighborhoodScreenController(INeighborhoodModel model) : IScreenController
{
    public INeighborhoodModel NeighborhoodModel => model;
    public int NeighborhoodId => model.Id;
    public List<Requirement> Requirements => model.Requirements;
    public List<ItemRequirement> ItemRequirements { get; } = [.. model.Requirements.OfType<ItemRequirement>()];
    public PlayerLevelRequirement? PlayerLevelRequirement =>
        Requirements.OfType<PlayerLevelRequirement>().FirstOrDefault();
    public ResortLevelRequirement? ResortLevelRequirement =>
        Requirements.OfType<ResortLevelRequirement>().FirstOrDefault();
}
