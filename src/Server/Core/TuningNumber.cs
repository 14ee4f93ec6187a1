using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Server;

/// <summary>
/// A number of the tuning. It is never below 0, since no price and no prize is, and low enough to calculate with. A
/// section with narrower bounds has rules of its own.
/// </summary>
sealed class TuningNumber<T> : JsonConverter<T> where T : struct, INumber<T>
{
    const int Most = 1_000_000_000;

    static readonly JsonConverter<T> Plain = (JsonConverter<T>)JsonSerializerOptions.Default.GetConverter(typeof(T));

    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Plain.Read(ref reader, type, options) is var number && number >= T.Zero && number <= T.CreateChecked(Most)
            ? number
            : throw new JsonException($"A number is from 0 to {Most}.");

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        Plain.Write(writer, value, options);
}
