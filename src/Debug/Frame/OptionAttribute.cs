namespace Glyphora.Debug;

/// <summary>
/// Where a page shows one of its members, and with which label. Without this attribute, a member stands in the group
/// that has no name, and its own name is the label.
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

    /// <summary>Whether tags in the value change its look. This is for texts of our own only.</summary>
    public bool HasTags { get; init; }
}
