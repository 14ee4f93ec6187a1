using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>The reports that are on their way to the analytics. Each feature adds what it knows.</summary>
public sealed class Reports
{
    public static Reports Current => Stage.One<Reports>();

    /// <summary>The user properties. They are asked for with every event: be quick, and track nothing.</summary>
    public Happening<Dictionary<string, object?>> OnReportingUser { get; } = new("reporting the user");

    /// <summary>The "Transaction" of a package that the player has just got.</summary>
    public Happening<PurchaseReport> OnReportingPurchase { get; } = new("reporting a purchase");

    /// <summary>The "End Session" of a player who leaves.</summary>
    public Happening<Dictionary<string, object?>> OnReportingSessionEnd { get; } = new("reporting a session's end");
}

public sealed record PurchaseReport(PurchaseModel Purchase, Dictionary<string, object?> Properties);
