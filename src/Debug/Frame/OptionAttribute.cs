namespace Glyphora.Debug;

/// <summary>
/// Where a page shows one of its members, and what it calls it. Without this, a member stands in the group that has no
/// name, under its own.
/// </summary>
/// <param name="label">Left out, it is the member's name; an empty one leaves only the value.</param>
/// <param name="order">Lower comes first; equal ones keep the order in which they are declared.</param>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class OptionAttribute(string group = "", string? label = null, int order = 0) : Attribute
{
    public string Group => group;

    public string? Label => label;

    public int Order => order;

    /// <summary>The range of a number.</summary>
    public double Least { get; init; } = double.NegativeInfinity;

    /// <inheritdoc cref="Least"/>
    public double Most { get; init; } = double.PositiveInfinity;

    /// <summary>What the buttons beside a number add and take away.</summary>
    public double Step { get; init; } = 1;

    /// <summary>The value is our own text, whose tags change its look.</summary>
    public bool HasTags { get; init; }
}
