/*
 * Turns a list of places, each with its rewards, into one JSON object of four arrays, in which the
 * index of a number is the index of its place. It only writes: reading throws, and the exception
 * names the method that reads the columns.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Cup.Spare;

/// <summary>Writes the prizes of all places as the server does: a column for each kind.</summary>
public sealed class Tournaments2RewardsMultiArrayJsonConverter : JsonConverter<List<List<DBCGiftReward>>>
{
    public override List<List<DBCGiftReward>> Read(
        ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        throw new NotImplementedException($"{nameof(Tournament2Data.ParseRewards)} reads the columns.");

    public override void Write(Utf8JsonWriter writer, List<List<DBCGiftReward>> value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        Column("coins", GiftRewardType.COINS, reward => reward.Amount);
        Column("food", GiftRewardType.PET_FOOD, reward => reward.Amount);
        Column("cards", GiftRewardType.COLLECTABLE_CARD, reward => reward.Amount);
        Column("mh_d", GiftRewardType.LIMITTED_TIME_HINT_OFFER, reward => reward.OfferDuration);
        writer.WriteEndObject();

        void Column(string name, GiftRewardType type, Func<DBCGiftReward, int> number)
        {
            writer.WriteStartArray(name);
            // Each place yields one number in each column, which keeps the columns aligned. A
            // place without this kind gives 0, and of several rewards of one kind only the first
            // is written.
            foreach (var place in value)
                writer.WriteNumberValue(
                    place.Where(reward => reward.RewardType == type).Select(number).FirstOrDefault());
            writer.WriteEndArray();
        }
    }
}
