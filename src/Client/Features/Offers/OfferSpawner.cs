using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Runs an offer as an event of the device's own, without an end. Its handler comes only with the first level or
/// lobby, and goes whenever it is invalid; so purchases are booked here.
/// </summary>
public abstract class OfferSpawner<TFeature, THandler> : LocalGameEventSpawner<TFeature, THandler>
    where TFeature : OfferSpawner<TFeature, THandler>
    where THandler : TZEventHandler, new()
{
    GameEventV2? myProxyEvent;

    /// <summary>Hears of every purchase.</summary>
    protected abstract void Book(PurchaseModel purchase);

    protected override void InitMonoSingleton() => PurchasesHandler.Current.OnPurchaseCompleted.Add(Book);

    protected override bool CanAddProxyEvent() => IsFeatureUnlocked && Handler == null;

    protected override void PopulateProxyEvent(GameEventV2 record) =>
        (myProxyEvent = record).TimeEnd = record.TimeExpire = DateTime.MaxValue;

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
