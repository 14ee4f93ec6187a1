using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>
/// A live event. Now and then, a key lies on a word of the board. With three keys, players open chests.
/// </summary>
public sealed class KeyToRichesFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    static KeyToRichesEventHandler? Keys => KeyToRichesEventHandler.Instance;

    protected override void Register()
    {
        TavroEventsController.Add<KeyToRichesEventHandler>(KeyToRichesEventHandler.EVENT_ID);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(KeyToRichesEventHandler.OnPurchased);
        GameFlow.Current.OnReportingCoinsSpent.Add(ReportKeyLevel);
        Facts.Tell("keys", () => Keys?.KeyCount ?? 0);
        Facts.Tell("key", () => Keys is { KeyShowing: true } keys ? [keys.KeyWord] : Array.Empty<string>());
    }

    static void ReportKeyLevel(SpendReport spend)
    {
        if (Keys != null)
            spend.Properties["Key Level"] = Keys.IsKeyLevel;
    }
}
