namespace Solmira.Common.Debugging;

/// <summary>Shows a property, or a method without parameters, in the tester's panel.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
internal sealed class OptionAttribute(string category) : Attribute
{
    public string Category => category;

    /// <summary>Lower ones come first in their category; the others follow in the order of the class.</summary>
    public int Order { get; init; } = int.MaxValue;

    /// <summary>Limits what can be entered for a number that has a <see cref="Step"/>.</summary>
    public double Min { get; init; }

    /// <inheritdoc cref="Min"/>
    public double Max { get; init; }

    /// <summary>By how much a press of "+" or "-" changes a number; 0 gives it no such buttons.</summary>
    public double Step { get; init; }
}
