using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.SpinKing.RiroRuzoEventHandler;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>
/// A live event. Spins lie on words of the board, and the player uses them at a cider press to win coins.
/// </summary>
public sealed class SpinKingFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<RiroRuzoEventHandler>(RIRORUZO_EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonV2_RiroRuzo>(RIRORUZO_EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonProgressRiroRuzo>(RIRORUZO_EVENT_ID);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseSuccess);
        PackageNames.Add("riroruzo", RiroRuzoEventHandler.Picture, () => PackName);
        GameFlow.Current.OnReportingCoinsSpent.Add(spend =>
        {
            if (Instance is { } spins)
                spend.Properties[$"{TrackingId} Level"] = spins.IsActive;
        });

        Facts.Tell("spins", () => Instance is { } spins ? $"{spins.BankedSpins} {spins.Span}" : "none");
        Facts.Tell("spin", () => Instance?.PieceWord is { } word ? [word] : Array.Empty<string>());
    }
}
