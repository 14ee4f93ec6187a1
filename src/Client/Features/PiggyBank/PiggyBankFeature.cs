/*
 * Hooks two piggy banks into the game's events for levels, popups, the lobby, the store, purchases
 * and reports. Registering adds both managers and then only stores callbacks. Each callback looks
 * up its bank's Instance at the moment it runs, so a bank without an instance is passed over. No
 * state is kept here: the managers decide what an event means to them.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// Finished levels fill a bank with coins, which the player gets by buying it. There are two banks: one that grows
/// through six tiers, and an older one that always stays the same. The tuning switches on one of them.
/// </summary>
public sealed class PiggyBankFeature : Feature
{
    static TZPiggyBankV4Manager? Tiered => TZPiggyBankV4Manager.Instance;

    static PiggyBankV3Handler? Older => PiggyBankV3Handler.Instance;

    protected override void Register()
    {
        RegisterTiered();
        RegisterOlder();
        PackageNames.Add("pbv4", "coin", Name);
        PackageNames.Add("piggy", "coin", Name);

        // Handed over as a method, so the text is looked up when the name is needed and not while
        // registering.
        static string Name() => Texts.Say("billing_bank", "Piggy Bank");
    }

    static void RegisterTiered()
    {
        AddManager<TZPiggyBankV4Manager>();
        var flow = GameFlow.Current;
        var purchases = PurchasesHandler.Current;
        flow.OnReportingLevel.Add(report => Tiered?.TrackLevelComplete(report));
        flow.OnLevelCounted.Add(level => Tiered?.OnLevelComplete(level));
        // Asking has an effect: when the first bank is due, IsBasicTierUnlockable also sets and
        // unlocks it.
        flow.CallsToLobby.Add(() => Tiered?.IsBasicTierUnlockable() == true);
        // A paid bank goes before the tour. If TryShowBreak opens its window, TryShowFTUX isn't
        // called.
        AutoPopups.Add(PopupStep.NewerPiggyBank,
            () => Tiered is { } bank && (bank.TryShowBreak() || bank.TryShowFTUX()));
        Lobby.Add(LobbyEntry.NewerPiggyBank, UnlockableUIPiggyBankV4.Build);

        StoreCells.Add("id_pbv4", () => new TZStoreItemPiggyBankV4());
        StoreCells.Add("id_pbv4_coin", () => new TZStoreItemPiggyBankV4CoinPack());
        // Processing must come before completion: it writes the bank's coins into the reward, and
        // completion reads them from there before SetTier empties the bank.
        purchases.OnProcessPurchase.Add((ref purchase) => Tiered?.OnProcessPurchase(purchase));
        purchases.OnPurchaseCompleted.Add(purchase => Tiered?.OnPurchaseCompleted(purchase));
        purchases.OnPurchaseFailure.Add(purchase => Tiered?.OnPurchaseFailure(purchase));

        Reports.Current.OnReportingUser.Add(user => user["Has Piggy Bank"] = Tiered?.IsEnabled == true);
        Reports.Current.OnReportingPurchase.Add(report =>
        {
            // AddTransactionTracking clears the mark of a begun purchase, so the report of some
            // other purchase must not reach it.
            if (TZPiggyBankV4Manager.Sells(report.Purchase))
                Tiered?.AddTransactionTracking(report.Properties);
        });

        Facts.Tell("bank", () => Tiered is { Tier: not "" } bank
            ? $"{bank.Tier} {(bank.IsLocked ? "Locked" : bank.CurrentState)}"
            : "none");
        Facts.Tell("banked", () => Tiered?.Coins);
    }

    static void RegisterOlder()
    {
        AddManager<PiggyBankV3Handler>();
        var flow = GameFlow.Current;
        var purchases = PurchasesHandler.Current;
        flow.OnReportingLevel.Add(report => Older?.AppendLevelCompleteData(report));
        flow.OnLevelCounted.Add(_ => Older?.OnLevelComplete());
        AutoPopups.Add(PopupStep.OlderPiggyBank, () => Older?.OnGameSceneBegan() == true);
        Lobby.Add(LobbyEntry.OlderPiggyBank, PiggyBankV3Button.Build);

        purchases.OnProcessPurchase.Add((ref purchase) => Older?.OnProcessPurchase(purchase));
        purchases.OnPurchaseCompleted.Add(purchase => Older?.OnPurchaseCompleted(purchase));
        purchases.OnPurchaseFailure.Add(purchase => Older?.OnPurchaseFailure(purchase));

        // Null while the older bank is inactive, so that its amount isn't taken for a real one.
        Facts.Tell("old bank", () => Older is { IsFeatureActive: true } bank ? bank.BankAmountCurrent : null);
    }
}
