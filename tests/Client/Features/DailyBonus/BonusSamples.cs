using Glyphora.Client.Features.DailyBonus;

namespace Glyphora.Client.Tests;

sealed class BonusSamples : IPopupSamples
{
    static TZDailyBonusManager Bonus => TZDailyBonusManager.Instance!;

    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZDailyBonusCalendarPopup>() with { Before = () => Climb(days: 8, isCollected: true), Seconds = 2 },
        Sample.Of<TZDailyBonusCalendarPopup>() with { Before = () => Climb(days: 6, isCollected: false), Seconds = 6 },
        Sample.Of<TZDailyBonusPopup>() with { Before = () => Offer(isDue: true), Seconds = 1.5 },
        Sample.Of<TZDailyBonusPopup>() with { Before = () => Offer(isDue: false), Seconds = 1.5 },
        Sample.Of<TZDailyBonusPopupV3>() with { Before = () => Offer(isDue: true), Seconds = 1.5 },
    ];

    static void Climb(int days, bool isCollected)
    {
        App.Player.CreatedAt = DateTimeCheat.UtcNow.AddDays(-30);
        Bonus.LastDailyRewardCollect = Bonus.LastDBCCollectDT = DateTimeCheat.Now.Date.AddDays(isCollected ? 0 : -1);
        Bonus.FirstDBCCollectDT = Bonus.LastDBCCollectDT.AddDays(1 - days);
    }

    static void Offer(bool isDue)
    {
        Bonus.ForceUpdateLastCollectTime(DateTimeCheat.Now.AddHours(isDue ? -30 : -5.4));
        Bonus.UpdateUIState();
    }
}
