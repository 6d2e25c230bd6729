using Solmira.Resort.Buildings;
using Solmira.Resort.Buildings.Views;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Resort.Guilds.Regattas.Club;

/// <summary>The flags and the balloon of the regatta club.</summary>
internal sealed class RegattaExtras : IBuildingExtras
{
    public void Furnish(Node look)
    {
        if (look.Name.StartsWith(RegattaBuildingController.MODEL_KEY))
            RegattaBuildingController.Furnish(look);
    }

    public Node? BalloonFor(IBuilding building) =>
        building.Model.Type == BuildingType.Regatta ? RegattaBalloon.Template() : null;
}
