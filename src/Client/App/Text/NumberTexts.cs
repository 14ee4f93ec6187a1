using System.Text.RegularExpressions;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Shortens numbers to one decimal and a plain suffix: 1.5K.</summary>
public static class NumberAbbreviation
{
    public static string GetNumber(decimal number) => number switch
    {
        < 1_000 => number.ToString(Localization.Numbers),
        < 1_000_000 => Shorten(number / 1_000, "K"),
        < 1_000_000_000 => Shorten(number / 1_000_000, "M"),
        _ => Shorten(number / 1_000_000_000, "B"),
    };

    static string Shorten(decimal number, string suffix) => number.ToString("F1", Localization.Numbers) + suffix;
}

/// <summary>Shortens numbers to a given number of digits and a suffix that can be coloured: 1.23 M.</summary>
public static class MetricSystem
{
    static readonly (string Letter, string Color)[] Groups =
    [
        ("", "000000"), ("K", "aca4f4"), ("M", "7bdaff"), ("B", "b6ffac"), ("T", "ebff43"),
        ("q", "ff9854"), ("Q", "fe615e"), ("s", "ff9cc7"), ("S", "c6c6c6"),
    ];

    /// <param name="round">Whether to round the number. Otherwise the digits that don't fit are cut off.</param>
    /// <param name="maxValueWithoutAbbr">Smaller numbers are written out.</param>
    /// <param name="useRichText">Writes colours as rich-text tags. Otherwise they are in brackets.</param>
    public static string Abbreviate(
        decimal number, int maxSigFigs, bool round = false, bool useColor = false, decimal maxValueWithoutAbbr = 0,
        bool useRichText = false, bool withSpaces = true)
    {
        if (number == 0)
            return "0";
        if (number < maxValueWithoutAbbr)
            return decimal.Round(number).ToString("###", Localization.Numbers);

        var (digits, group) = Measure(number);
        var decimals = Math.Max(0, Math.Min(maxSigFigs, digits - ZerosAtTheEnd(number)) - (digits - 3 * group));
        var mantissa = number;
        for (var i = 0; i < group; i++)
            mantissa /= 1000;
        mantissa = decimal.Round(mantissa, decimals, round ? MidpointRounding.ToEven : MidpointRounding.ToZero);

        var text = mantissa.ToString("###." + new string('#', decimals), Localization.Numbers) +
            Suffix(group, useColor, useRichText);
        return withSpaces ? text : text.Replace(" ", "");
    }

    public static SKColor GetMetricColor(decimal number) => HexToColor(Groups[Measure(number).Group].Color);

    /// <summary>Six hexadecimal digits, without a "#".</summary>
    public static SKColor HexToColor(string text) => new(
        Convert.ToByte(text[..2], 16), Convert.ToByte(text[2..4], 16), Convert.ToByte(text[4..6], 16));

    public static string ColorToHex(SKColor color) => $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}";

    static (int Digits, int Group) Measure(decimal number)
    {
        var digits = decimal.Truncate(Math.Abs(number)).ToString("0").Length;
        return (digits, Math.Min((digits - 1) / 3, Groups.Length - 1));
    }

    static int ZerosAtTheEnd(decimal number)
    {
        if (number != decimal.Truncate(number))
            return 0;

        var text = number.ToString("0");
        return text.Length - text.TrimEnd('0').Length;
    }

    static string Suffix(int group, bool useColor, bool useRichText)
    {
        var (letter, color) = Groups[group];
        if (group == 0)
            return "";
        if (!useColor)
            return $" {letter}";
        return useRichText ? $"<color=#{color}> {letter}</color>" : $"[{color}] {letter}[-]";
    }
}

public static partial class Ordinal
{
    /// <summary>The English suffix of a rank, such as "th".</summary>
    public static string AddOrdinal(int number) => (number % 100, number % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    public static string GetOrdinalFormat(int number) =>
        number.ToString("#,##0", Localization.Numbers) + AddOrdinal(number);

    /// <summary>A text in capitals, except for the suffix of a rank: "2nd" is easy to read, "2ND" isn't.</summary>
    public static string InCapitals(string text) => RankOrWords().Replace(text, part =>
        char.IsDigit(part.Value[0]) ? part.Value : part.Value.ToUpperInvariant());

    [GeneratedRegex(@"\d+(?:st|nd|rd|th|er|e)\b|\d|\D+")]
    private static partial Regex RankOrWords();
}

public static class GenericStringExtentions
{
    /// <summary>Writes a countdown: 05:09 or 49:05:09, or with labels 5m 9s or 49h 5m.</summary>
    public static string ToString(this TimeSpan span, bool formatted, bool useCustomLabel = false)
    {
        if (!formatted)
            return span.ToString();

        var (hours, minutes, seconds) = ((int)span.TotalHours, span.Minutes, span.Seconds);
        if (span.TotalHours < 1)
        {
            (minutes, seconds) = (Math.Max(0, minutes), Math.Max(0, seconds));
            return useCustomLabel ? $"{minutes}m {seconds}s" : $"{minutes:D2}:{seconds:D2}";
        }

        return useCustomLabel ? $"{hours}h {minutes}m" : $"{hours:D2}:{minutes:D2}:{seconds:D2}";
    }
}
