namespace Solmira.Common.Platform.Analytics;

/// <summary>
/// One side of a purchase as the event service knows it: goods, or real money in its smallest unit.
/// Nothing calls this yet.
/// </summary>
internal sealed record DeltaDNAProduct
{
    public List<Item> Items { get; init; } = [];
    public Money? RealCurrency { get; init; }

    /// <summary>The stores' prices are all in currencies that have cents.</summary>
    public static int ConvertCurrency(decimal price) => (int)(price * 100);

    internal sealed record Item(string Name, string Type, int Amount);

    internal sealed record Money(string Currency, int Amount);
}
