using Solmira.Resort.Buildings.Views;

namespace Solmira.Resort.Activities.Party;

/// <summary>The booths of the party tent.</summary>
internal sealed class PartyRoomExtras : IBuildingExtras
{
    public void Furnish(Node look)
    {
        if (look.Name == PartyRoomManager.KEY)
            look.Add(PartyRoomBuildingController.Template());
    }
}
