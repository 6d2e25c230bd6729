namespace Solmira.Driving.Bots.Resort;

/// <summary>A time at the game. The first lasts an hour and the others a quarter, three to a day.</summary>
internal readonly record struct Visit(int Index)
{
    public const int PER_DAY = 3;

    private static readonly int[] s_hours = [0, 5, 10];

    /// <summary>When the clock of a new folder starts.</summary>
    public static DateTime Arrival { get; } = new ManualClock().UtcNow;

    public bool IsFirst => Index == 0;
    public int Day => Index / PER_DAY + 1;
    public DateTime Start => Arrival.AddDays(Day - 1).AddHours(s_hours[Index % PER_DAY]);
    public DateTime End => Start.AddMinutes(IsFirst ? 60 : 15);
    public Visit Next => new(Index + 1);

    /// <summary>The one that is under way, or else the next.</summary>
    public static Visit At(DateTime time)
    {
        var visit = new Visit(0);
        while (visit.End <= time)
            visit = visit.Next;
        return visit;
    }
}
