/*
 * Checks the reading of JSON at two levels. Json turns text into plain values, and JsonDictionary
 * reads those by key as a wanted type, falling back when a value is missing or doesn't fit. The
 * tests pin down which of these cases gives a default, a null or a zero, and which is logged.
 */
using System.Globalization;

namespace Glyphora.Client.Tests;

public class JsonTests
{
    public JsonTests() => _ = new Stage();

    [Fact]
    public void Numbers_keep_the_kind_their_text_gives_them()
    {
        // A whole number becomes an int, one with a point a float. 2147483648 is one more than an
        // int holds and becomes a decimal, as does a number with an exponent.
        var read = Json.ReadList("""[7, 7.0, 2147483648, 1e3, "7", true, null, {"a": [1]}]""")!;
        Assert.Equal(7, read[0]);
        Assert.Equal(7f, read[1]);
        Assert.Equal(2147483648m, read[2]);
        Assert.Equal(1000m, read[3]);
        Assert.Equal("""{"a":[1]}""", Json.Write(read[7]));
    }

    /// <summary>
    /// The last row is well formed, but its number is too large to be held.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("{")]
    [InlineData("<html>")]
    [InlineData("[1e999]")]
    public void What_is_no_JSON_reads_as_nothing(string? text) => Assert.Null(Json.Read(text));

    [Fact]
    public void A_read_falls_back_to_its_default_when_the_value_does_not_fit()
    {
        var data = new JsonDictionary(Json.ReadObject("""
            {
              "int": 7, "whole": 7.0, "text": " 7 ", "half": 7.5, "point": "7.0", "large": 99999999999, "true": true,
              "null": null, "zero": 0, "TRUE": "TRUE", "one": "1", "cents": 0.1, "tiny": 0.000000001, "empty": "",
              "list": [1], "object": {"a": 1}, "comma": "1,5"
            }
            """));

        var ints = new[] { "int", "whole", "text", "half", "point", "large", "true", "null", "missing", "list" };
        // A whole float and a text with blanks around it pass as 7. A fraction, the text "7.0", a
        // number beyond int and a bool all give the default.
        Assert.Equal([7, 7, 7, -1, -1, -1, -1, -1, -1, -1], ints.Select(key => data.GetInt(key, -1)));

        Assert.True(data.GetBool("int"));
        Assert.False(data.GetBool("zero"));
        Assert.True(data.GetBool("TRUE"));
        Assert.False(data.GetBool("one"));
        // The text "1" is no bool, so the default decides, whereas the number 0 below is a real
        // false and overrides it.
        Assert.All(["one", "null", "missing"], key => Assert.True(data.GetBool(key, true)));
        Assert.False(data.GetBool("zero", true));

        Assert.Equal(0.1m, data.GetDecimal("cents", 1));
        Assert.Equal(1, data.GetDecimal("tiny", 1));
        // In the invariant culture the comma separates thousands, so "1,5" reads as 15.
        Assert.Equal(15, data.GetFloat("comma", 0, CultureInfo.InvariantCulture));

        Assert.Equal("True", data.GetString("true"));
        Assert.Equal("none", data.GetString("null", "none"));
        Assert.Equal("none", data.GetSafeString("empty", "none"));

        Assert.Null(data.GetJsonDictionary("missing"));
        // A value of the wrong kind gives an empty dictionary, a missing one null.
        Assert.Empty(data.GetJsonDictionary("list")!.Data);
        // The nested dictionary is wrapped, not copied, so a change made through either is seen in
        // both.
        Assert.Same(data.Data["object"], data.GetJsonDictionary("object")!.Data);
        Assert.Equal(DateTime.UnixEpoch, data.GetEpochInUTC("missing"));
    }

    [Fact]
    public void A_setting_that_is_missing_stays_as_it_was_and_one_that_cannot_be_read_is_nothing()
    {
        var settings = new JsonDictionary(Json.ReadObject(
            """{"int": 7, "text": "7", "half": 7.5, "word": "seven", "null": null, "yes": true, "Yes": "True"}"""));
        var ints = new[] { "int", "text", "half", "word", "null", "missing" };
        // Missing and null keep the known 3, while 7.5 and "seven" are there but unreadable as an
        // int and give 0.
        Assert.Equal([7, 7, 0, 0, 3, 3], ints.Select(key => settings.Setting(key, known: 3)));
        Assert.Equal([7, 7, null, null, null, null], ints.Select(settings.Find<int>));
        Assert.Equal(7.5m, settings.Find<decimal>("half"));
        Assert.True(settings.Find<bool>("yes") & settings.Find<bool>("Yes"));
    }

    [Fact]
    public void Only_a_value_that_does_not_fit_is_logged()
    {
        var entries = new List<string>();
        Log.Written += (_, text, _) => entries.Add(text);
        var data = new JsonDictionary(new() { ["half"] = 7.5f, ["null"] = null });

        data.GetInt("missing");
        data.GetInt("null");
        Assert.Empty(entries);

        // Half can't be an int, and the one failed read logs two entries: the key, then the kind
        // of exception.
        data.GetInt("half");
        Assert.Equal(["Error trying to get property half", "FormatException"], entries);
    }

    [Fact]
    public void Seconds_are_cut_toward_zero()
    {
        Assert.Equal(1, JsonDictionary.TotalSeconds(DateTime.UnixEpoch.AddSeconds(1.9)));
        // Rounding down would give -2 here.
        Assert.Equal(-1, JsonDictionary.TotalSeconds(DateTime.UnixEpoch.AddSeconds(-1.9)));
        // The way back keeps fractions: 1.5 seconds are 1500 milliseconds.
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(1500), JsonDictionary.ConvertToUTC(1.5m));
    }
}
