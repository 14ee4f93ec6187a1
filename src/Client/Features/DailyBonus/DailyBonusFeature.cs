/*
 * Connects the daily bonus to the rest of the game. Register adds the manager and then hooks up
 * the calendar and the gift, mostly through callbacks that ask the manager for its state when they
 * are called. Both sets of hooks are always registered, and the checks inside them decide which
 * one shows itself.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// Rewards the player for each day on which they come. The tuning chooses between the calendar and the older gift, a
/// pick from three boxes.
/// </summary>
public sealed class DailyBonusFeature : Feature
{
    public override bool IsInProduct => true;

    /// <summary>
    /// May be null, so the callbacks compare with true and treat a missing manager as nothing to
    /// show.
    /// </summary>
    static TZDailyBonusManager? Bonus => TZDailyBonusManager.Instance;

    protected override void Register()
    {
        AddManager<TZDailyBonusManager>();
        RegisterCalendar();
        RegisterGift();
    }

    static void RegisterCalendar()
    {
        CalendarArt.AddPictures();
        Lobby.Add(LobbyEntry.Calendar, UnlockableUIDailyBonusCalendar.Build);

        // The calendar comes with the second day, and not with a level.
        var isGiftComing = () => Meta.SupportsDailyLoginRewardPopup && !TZDailyBonusManager.IsDBCAvailable;
        // Gives no level while the calendar is available or the gift is unsupported.
        TZTaskController.Add(
            Announced.DailyBonus, "unlock_daily_bonus", "Daily Bonus",
            () => isGiftComing() ? App.GetGameEcon().DbFtuxLevel : null);
        // HighlightUI has a visible effect, so it is reached only after the manager has agreed.
        AutoPopups.Add(PopupStep.CalendarHint, () =>
            Bonus?.CanShowDBC == true && UnlockableUIDailyBonusCalendar.DBCButton?.HighlightUI() == true);
        // Stops a running flash, which would otherwise open the calendar at its end.
        GameFlow.Current.OnLeavingScene.Add(_ => UnlockableUIDailyBonusCalendar.DBCButton?.StopShowDBC());
        Reports.Current.OnReportingUser.Add(user => TZDailyBonusManager.ReportUserType(user));
        Facts.Tell("days in a row", () => Bonus?.ConsecutiveLoginDays);
    }

    static void RegisterGift()
    {
        AutoPopups.Add(PopupStep.DailyBonus, () => Bonus?.CheckAvailable() == true && Bonus.TryShowDailyBonus());
        StoreCells.Add(StoreCells.DailyBonus, () => new TZStoreItemDailyReward());
        LevelScreen.AddOverlay("Daily gift", screen => TZDailyBonusStatViewPopup.Add(
            screen, Currency.Coins.Anchor, Currency.Coins.Position + new Vector2(112, -44)));
        Reports.Current.OnReportingPurchase.Add(report =>
        {
            // Read and then reset, so that a claim is noted in one purchase report only.
            report.Properties["Daily Reward Claimed In Store"] = TZDailyBonusManager.ClaimedInStore;
            TZDailyBonusManager.ClaimedInStore = false;
        });
        Facts.Tell("daily gift", () => Bonus?.BonusUIState);
        Facts.Tell("gift in store", () => Bonus?.ShowSaleBanner);
    }
}
