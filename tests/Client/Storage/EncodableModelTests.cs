/*
 * Checks how EncodableModel fills fields from a JSON object, writes them back and merges two
 * records. The small models here tie fields to short keys with EncodeToSource, and the tests
 * compare the encoded JSON, whose order is that of the fields.
 */
namespace Glyphora.Client.Tests;

public class EncodableModelTests
{
    public EncodableModelTests() => _ = new Stage();

    class Tier : EncodableModel
    {
        [EncodeToSource("cb")]
        public string Threshold = "";

        [EncodeToSource("cr")]
        public List<int> Rewards = [];

        [EncodeToSource("points")]
        public decimal Points = 0;

        [EncodeToSource("days")]
        public int Days = 1;

        /// <summary>
        /// Without the attribute it is missing from the encoded records below.
        /// </summary>
        public int Unsent = 9;
    }

    sealed class GiftTier : Tier
    {
        /// <summary>
        /// Hides the inherited field under the same key. The encoded GiftTier holds this one alone,
        /// without the other fields of Tier.
        /// </summary>
        [EncodeToSource("cb")]
        public new string Threshold = "";
    }

    /// <summary>
    /// Text and numbers convert where they fit, and a misfit leaves the default, as 2.5 does for
    /// whole days. 123456.789 keeps only seven digits.
    /// </summary>
    [Theory]
    [InlineData("""{"days": 3}""", """{"cb":"","cr":[],"points":0,"days":3}""")]
    [InlineData("""{"days": "4", "cr": [1, 2], "cb": 5}""", """{"cb":"5","cr":[1,2],"points":0,"days":4}""")]
    [InlineData("""{"days": 2.5, "cr": "x", "points": null}""", """{"cb":"","cr":[],"points":0,"days":1}""")]
    [InlineData("""{"points": 12}""", """{"cb":"","cr":[],"points":12,"days":1}""")]
    [InlineData("""{"points": 123456.789}""", """{"cb":"","cr":[],"points":123456.8,"days":1}""")]
    public void A_record_takes_what_fits_and_keeps_the_rest(string sent, string held)
    {
        var tier = new Tier();
        tier.Decode(Json.ReadObject(sent));
        Assert.Equal(held, Json.Write(tier.Encode()));
    }

    [Fact]
    public void Only_records_of_the_same_class_merge()
    {
        var tier = new Tier { Threshold = "7" };
        var gift = new GiftTier { Threshold = "8" };
        gift.Merge(tier);
        tier.Merge(gift);
        Assert.Equal("""{"cb":"8"}""", Json.Write(gift.Encode()));

        // A third record of the same class shows that merging works at all, and that the gift's
        // "8" never reached the tier.
        var other = new Tier();
        other.Merge(tier);
        Assert.Equal("7", other.Threshold);
    }
}
