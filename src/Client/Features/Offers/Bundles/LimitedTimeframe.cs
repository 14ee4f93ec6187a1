using System.Globalization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Offers;

/// <summary>Days on which bundles are sold. They begin just after the start, and include their last moment.</summary>
public sealed record LimitedTimeframe(DateTime StartDate, int DurationDays)
{
    public DateTime End => StartDate.AddDays(DurationDays);

    /// <summary>One that can't be read lies before all time.</summary>
    public static LimitedTimeframe Parse(string start, string duration)
    {
        if (DateTime.TryParse(start, CultureInfo.InvariantCulture, out var date) &&
            Json.As<int>(duration) is >= 0 and var days && days < (DateTime.MaxValue - date).Days)
            return new(date, days);

        Log.Error($"LimitedTimeframe failed to parse {start} to valid date, or {duration} to valid int. " +
            "Defaulting to minimum time and minimal duration.");
        return new(DateTime.MinValue, 0);
    }

    public bool IsWithinTimeFrame(DateTime time) => time > StartDate && time <= End;

    /// <summary>Purchases are counted under this.</summary>
    public override string ToString() => $"{StartDate.Month}/{StartDate.Day}/{StartDate.Year}-{DurationDays}d";
}

/// <summary>How often the bundles' popup has come in the present time frame, and how many levels ago.</summary>
public sealed class LimitedTimeBundlesStatus : EventProgression
{
    const string Key = "ltb_status", OlderKey = "ltb_popup_lvl";

    public DateTime CurrentOfferEndTime { get; set; }

    public int LevelsSincePopupShown { get; set; }

    public int TimesPopupShown { get; set; }

    public override void LoadFromJSON()
    {
        if (!Stage.Settings.HasKey(Key))
        {
            LevelsSincePopupShown = Stage.Settings.GetInt(OlderKey);
            Stage.Settings.DeleteKey(OlderKey);
            return;
        }

        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key)));
        CurrentOfferEndTime = VLMDateTime.Parse(stored.GetSafeString("end"), default(DateTime));
        (LevelsSincePopupShown, TimesPopupShown) = (stored.GetInt("lvl"), stored.GetInt("shown"));
        ForgetIfOver();
    }

    public override void SaveToJSON() => Write(Key, new Dictionary<string, object?>
    {
        ["end"] = VLMDateTime.SerializeInvariant(CurrentOfferEndTime),
        ["lvl"] = LevelsSincePopupShown,
        ["shown"] = TimesPopupShown,
    });

    /// <summary>The next time frame starts from nothing.</summary>
    public void ForgetIfOver()
    {
        if (CurrentOfferEndTime != default && DateTimeCheat.Now > CurrentOfferEndTime)
            (CurrentOfferEndTime, LevelsSincePopupShown, TimesPopupShown) = (default, 0, 0);
    }
}
