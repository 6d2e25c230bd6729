using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Attractions;

namespace Solmira.Resort.Buildings.Looks;

/// <summary>Gives a building's look what guests use, at the points that its picture names.</summary>
internal static class GuestPlaces
{
    private const int DOOR_CHANCE = 80;
    private const int SEAT_CHANCE = 45;

    /// <summary>An attraction fills its seats itself. Any other seat is a bench, which guests reach from the door.</summary>
    public static void Furnish(Node look, string modelKey)
    {
        var picture = look.Get<AnimatedSprite>().Sprite!;
        var isAttraction = AttractionLooks.TryFurnish(look, modelKey);
        if (picture.GetPoints("door").ToList() is not [var door, ..])
            return;

        var entrance = new Node("Entrance") { LocalPosition = door }.With(new BuildingInteractableGroup());
        List<Seat> benches = isAttraction ? [] : [.. Seat.AllOf(picture)];
        if (benches is [])
            entrance.With(new GenericBuildingInteractionHandler { InteractionChance = DOOR_CHANCE });
        foreach (var (position, facing) in benches)
        {
            var seat = new Node(nameof(Seat)) { LocalPosition = position, LocalRotation = facing.Angle() };
            entrance.With(new BenchInteractionHandler { m_sitTarget = seat, InteractionChance = SEAT_CHANCE });
            look.Add(seat);
        }
        look.Add(entrance);
    }
}
