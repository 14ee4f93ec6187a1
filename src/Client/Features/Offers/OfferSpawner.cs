using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Runs an offer as an event that the device makes up itself, without an end. The event's handler exists only while the
/// offer is valid, and not before the first lobby or level. So purchases are booked here.
/// </summary>
public abstract class OfferSpawner<TFeature, THandler> : LocalGameEventSpawner<TFeature, THandler>
    where TFeature : OfferSpawner<TFeature, THandler>
    where THandler : TZEventHandler, new()
{
    GameEventV2? myProxyEvent;

    /// <summary>Called for every purchase, to book those of this offer.</summary>
    protected abstract void Book(PurchaseModel purchase);

    protected override void InitMonoSingleton() => PurchasesHandler.Current.OnPurchaseCompleted.Add(Book);

    protected override bool CanAddProxyEvent() => IsFeatureUnlocked && Handler == null;

    protected override void PopulateProxyEvent(GameEventV2 record)
    {
        record.TimeEnd = DateTime.MaxValue;
        record.TimeExpire = DateTime.MaxValue;
        myProxyEvent = record;
    }

    protected override void UpdateProxyEventHandler(THandler handler) => handler.OnDataUpdated(myProxyEvent!);

    protected override bool ShouldRemoveProxyEvent(THandler handler) => handler.EventCompleted();
}

/// <summary>The handler of this class that began last, whether or not the registry still has it.</summary>
sealed class Latest<THandler> where THandler : TZEventHandler
{
    THandler? handler;

    public static THandler? Handler
    {
        get => Stage.One<Latest<THandler>>().handler;
        set => Stage.One<Latest<THandler>>().handler = value;
    }
}
