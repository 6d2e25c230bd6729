using Solmira.Resort.Buildings.Actors;
using Solmira.Resort.Buildings.Actors.Visits;
using Solmira.Resort.Buildings.Actors.Walking;
using Solmira.Resort.Buildings.Attractions;
using Solmira.Resort.Economy.Catalogue;

namespace Solmira.Game.Tests.Content;

internal sealed partial class ContentCheck
{
    private void CheckPeople()
    {
        var actors = files.Table<Actor>("actor");
        RequireUnique("actor id", actors.Select(actor => actor.Id));
        RequireUnique("actor key", actors.Select(actor => actor.Key));
        foreach (var actor in actors)
        {
            RequireTexts("actor.name.", actor.Key);
            Require(Rigs.Find($"resort/{actor.Key}") is not null, $"actor {actor.Key} has no rig");
        }
        foreach (var look in ActorView.Looks)
        foreach (var clip in (string[])["Idle", "Walking", "Sit", "Clapping", "LayDown"])
            Require(Rigs.Find(look)?.FindClip(clip) is not null, $"{look} has no clip {clip}");
        foreach (var model in files.Table<BuildingModel>("building"))
            if (model.Type != BuildingType.Storage && BuildingPictures.Picture(model.Key, 1) is { } picture)
                CheckGuestPlaces(model, picture);
    }

    private void CheckGuestPlaces(BuildingModel model, Sprite picture)
    {
        var (key, seats) = (model.Key, picture.GetPoints("seat").ToList());
        if (picture.GetPoints("door").Any())
            RequireTexts(key, ".interaction.thinking");
        else
            Require(seats is [], $"{key} has seats but no door");
        Require(
            model.Type != BuildingType.Attraction || (AttractionLooks.Has(key) && seats.Count > 0),
            $"attraction {key} never works"
        );
        Require(Seat.AllOf(picture).Count() == seats.Count, $"{key} needs a facing for each seat");

        // A guest is sorted by the cell under the seat, and would else vanish behind the building.
        var footprint = new CellBounds(default, picture.Footprint());
        Require(seats.All(seat => footprint.Contains(new Grid().LocalToCell(seat))), $"{key} has a seat off its cells");
    }
}
