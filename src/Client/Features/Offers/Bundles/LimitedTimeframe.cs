using System.Globalization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Offers;

/// <summary>A time frame in which bundles are sold. Its first moment doesn't belong to it, its last one does.</summary>
public sealed record LimitedTimeframe(DateTime StartDate, int DurationDays)
{
    public DateTime End => StartDate.AddDays(DurationDays);

    /// <summary>Reads a time frame. One that can't be read gets a date so early that it is over.</summary>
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

    /// <summary>The name under which the purchases in this time frame are counted.</summary>
    public override string ToString() => $"{StartDate.Month}/{StartDate.Day}/{StartDate.Year}-{DurationDays}d";
}

/// <summary>
/// How often the bundles' popup has come in the present time frame, and how many levels ago. It is only saved when the
/// popup comes: levels count for the visit in which they are played.
/// </summary>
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
        LevelsSincePopupShown = stored.GetInt("lvl");
        TimesPopupShown = stored.GetInt("shown");
        ForgetIfOver();
    }

    public override void SaveToJSON() => Write(Key, new Dictionary<string, object?>
    {
        ["end"] = VLMDateTime.SerializeInvariant(CurrentOfferEndTime),
        ["lvl"] = LevelsSincePopupShown,
        ["shown"] = TimesPopupShown,
    });

    /// <summary>Begins counting anew when the time frame is over.</summary>
    public void ForgetIfOver()
    {
        if (CurrentOfferEndTime != default && DateTimeCheat.Now > CurrentOfferEndTime)
        {
            CurrentOfferEndTime = default;
            LevelsSincePopupShown = 0;
            TimesPopupShown = 0;
        }
    }
}
