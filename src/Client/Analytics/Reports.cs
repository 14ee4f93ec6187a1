using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>Lets features add what they know to reports for the analytics.</summary>
public sealed class Reports
{
    public static Reports Current => Stage.One<Reports>();

    /// <summary>
    /// Raised for the user properties. This happens with every event, so listeners must be quick, and must not report
    /// events themselves.
    /// </summary>
    public Happening<Dictionary<string, object?>> OnReportingUser { get; } = new("reporting the user");

    /// <summary>Raised for the "Transaction" report of a package that the player has just bought.</summary>
    public Happening<PurchaseReport> OnReportingPurchase { get; } = new("reporting a purchase");

    /// <summary>Raised for the "End Session" report when the player leaves.</summary>
    public Happening<Dictionary<string, object?>> OnReportingSessionEnd { get; } = new("reporting a session's end");

    /// <summary>Raised for the report of what the player has done for their club on a day.</summary>
    public Happening<Dictionary<string, object?>> OnReportingClubDay { get; } = new("reporting a day in the club");
}

public sealed record PurchaseReport(PurchaseModel Purchase, Dictionary<string, object?> Properties);
