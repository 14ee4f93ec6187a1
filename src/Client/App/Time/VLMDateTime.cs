using System.Globalization;

namespace Glyphora.Client;

/// <summary>Reads and writes dates as texts. A text that can't be read never stops a feature.</summary>
public static class VLMDateTime
{
    public static DateTime Parse(string? text)
    {
        if (DateTime.TryParse(text, out var date))
            return date;

        Log.Error($"VLMDateTime.Parse(). Couldn't parse: {text}, returning DateTime.UtcNow.");
        return DateTimeCheat.UtcNow;
    }

    public static DateTime Parse(string? text, DateTime defaultValue) =>
        DateTime.TryParse(text, out var date) ? date : defaultValue;

    public static DateTime Parse(string? text, string format, DateTime defaultValue) =>
        DateTime.TryParseExact(text, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : defaultValue;

    public static DateTime ParseInvariant(string? text, DateTime defaultValue) => Parse(text, defaultValue);

    /// <summary>A date such as 03/05/2024 14:07:09, the form in which features store dates.</summary>
    public static string SerializeInvariant(DateTime date) => date.ToString(CultureInfo.InvariantCulture);
}
