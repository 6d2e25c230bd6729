namespace Solmira.Resort.Buildings.Actors.Visits;

/// <summary>Where a building's picture has room for a guest's hips, from its pivot, and the way that the guest looks.</summary>
internal readonly record struct Seat(Vector2 Position, Vector2 Facing)
{
    /// <summary>Reads <c>data-seat</c>, and a word of <c>data-facing</c> for each of its points.</summary>
    public static IEnumerable<Seat> AllOf(Sprite picture) =>
        picture
            .GetPoints("seat")
            .Zip(picture.Data.GetValueOrDefault("facing", "").Split(' '), (point, word) => new Seat(point, Read(word)));

    private static Vector2 Read(string facing) =>
        new(facing.EndsWith("left") ? -1 : 1, facing.StartsWith("back") ? 1 : -1);
}
