namespace Solmira.Lab.Bench;

/// <summary>One measured value, and the bound that it must keep, if it has one.</summary>
internal sealed record Figure(string Name, double Value)
{
    public double AtMost { get; init; } = double.PositiveInfinity;
    public double AtLeast { get; init; } = double.NegativeInfinity;

    public bool Holds => Value <= AtMost && Value >= AtLeast;

    public override string ToString() => Value < 10 ? $"{Name} {Value:0.###}" : $"{Name} {Value:0}";
}
