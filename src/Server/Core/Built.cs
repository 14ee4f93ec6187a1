using System.Text.Json;

namespace Glyphora.Server;

/// <summary>What the asset build has made for the server.</summary>
static class Built
{
    /// <returns>Null when there is no such file.</returns>
    public static T? Read<T>(string name) where T : class => Arguments.FindAsset(name) is var path && File.Exists(path)
        ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), JsonSerializerOptions.Web)
        : null;
}
